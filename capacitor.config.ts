import type { CapacitorConfig } from '@capacitor/cli'

const config: CapacitorConfig = {
  appId: 'app.tavrun',
  appName: 'Tavrun',
  webDir: 'dist/app',
  backgroundColor: '#000000',
}

export default config
