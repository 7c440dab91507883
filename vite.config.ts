import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vite';

const folder = (path: string): string => fileURLToPath(new URL(path, import.meta.url));

/** The site of the play tests has a page more. */
const pagesOf = (mode: string): string[] => ['index.html', ...(mode === 'test' ? ['tests/sample/sample.html'] : [])].map(folder);

export default defineConfig(({ mode }) => ({
  base: './',
  publicDir: folder('generated/resources'),
  resolve: { alias: { '@views': folder('generated/views') } },
  build: { outDir: 'dist', emptyOutDir: true, target: 'es2022', chunkSizeWarningLimit: 2000, rolldownOptions: { input: pagesOf(mode) } },
  server: { watch: { ignored: ['**/generated/resources/**', '**/.cache/**', '**/dist/**'] } },
}));
