import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

const resolve = { alias: { '@views': fileURLToPath(new URL('./generated/views', import.meta.url)) } };

export default defineConfig({
  test: {
    silent: 'passed-only',
    projects: [
      {
        resolve,
        test: {
          name: 'unit',
          include: ['{src,tools,content,hosts,tests/sample}/**/*.test.ts'],
          // The longest test takes eight seconds alone, but many times as long on a slow and busy machine.
          testTimeout: 120_000,
          hookTimeout: 60_000,
        },
      },
      {
        resolve,
        test: {
          name: 'play',
          include: ['tests/play/**/*.test.ts'],
          globalSetup: 'tests/play/site.ts',
          testTimeout: 300_000,
          hookTimeout: 60_000,
          maxWorkers: 3,
          // Runs after the unit tests, which use all cores.
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
});
