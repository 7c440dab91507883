import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vite';

const folder = (path: string): string => fileURLToPath(new URL(path, import.meta.url));

export default defineConfig({
  base: './',
  publicDir: folder('generated/resources'),
  resolve: { alias: { '@views': folder('generated/views') } },
  build: { outDir: 'dist', emptyOutDir: true, target: 'es2022', chunkSizeWarningLimit: 2000 },
  server: { watch: { ignored: ['**/generated/resources/**', '**/.cache/**', '**/dist/**'] } },
});
