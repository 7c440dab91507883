import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

export default defineConfig({
  resolve: { alias: { '@views': fileURLToPath(new URL('./generated/views', import.meta.url)) } },
  test: { include: ['{src,tools,content,hosts}/**/*.test.ts'] },
});
