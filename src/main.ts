import { bootstrapApplication } from '@angular/platform-browser'
import { AppComponent } from './app/app.component'
import { appConfig } from './app/app.config'
import { applyColorTheme } from './ranges/color-theme'

applyColorTheme()
bootstrapApplication(AppComponent, appConfig).catch((error: unknown) => console.log(error))
