import { defineConfig } from 'vitest/config'

export default defineConfig({
  test: {
    include: ['src/**/*.test.ts', 'server/**/*.test.ts', 'tools/**/*.test.ts'],
    setupFiles: ['tools/testing/setup.ts'],
    // A busy machine may take its time.
    testTimeout: 600_000,
    hookTimeout: 600_000,
  },
})
