import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { defineConfig } from '@playwright/test'
import { findBrowser } from './tools/testing/browser.mjs'

const port = process.env['PORT'] ?? '4173'

/** Journeys through the built app, served by the real server with a database of its own. */
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  workers: 4,
  retries: 0,
  // A busy machine may take its time. What has to be quick is measured by `npm run bench`.
  timeout: 600_000,
  expect: { timeout: 30_000 },
  reporter: [['list'], ['json', { outputFile: 'test-results/journeys.json' }]],
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 390, height: 844 },
    // Who comes for the first time is asked who he is. The journeys know the app.
    storageState: {
      cookies: [],
      origins: [{ origin: `http://localhost:${port}`, localStorage: [{ name: 'deviceId', value: '1798750000000' }] }],
    },
    launchOptions: {
      executablePath: findBrowser(),
      args: ['--disable-quic', '--disable-background-networking', '--disable-component-update', '--disable-sync'],
    },
    screenshot: 'only-on-failure',
    trace: 'retain-on-failure',
  },
  webServer: {
    command: 'node dist/server.mjs',
    url: `http://localhost:${port}`,
    env: { PORT: port, DATA_DIR: mkdtempSync(join(tmpdir(), 'tavrun-journeys-')) },
    reuseExistingServer: false,
  },
})
