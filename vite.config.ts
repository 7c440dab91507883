import { createReadStream, statSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { defineConfig, type Plugin } from 'vite';

const folder = (path: string): string => fileURLToPath(new URL(path, import.meta.url));
const resources = folder('generated/resources/');

/** Returns the pages to build. The play tests have an additional one. */
const pagesOf = (mode: string): string[] => ['index.html', ...(mode === 'test' ? ['tests/sample/sample.html'] : [])].map(folder);

/**
 * Serves files that the content build creates while the server runs. Vite only knows those that existed when it started. It serves these
 * itself, because it can also send parts of a file, without which Safari plays no music.
 */
const lateResources: Plugin = {
  name: 'late-resources',
  configureServer:
    ({ middlewares }) =>
    () => {
      middlewares.use((request, response, next) => {
        const path = decodeURIComponent(new URL(request.url ?? '/', 'http://site').pathname);
        const file = join(resources, path);
        // An encoded slash in the path could lead out of the folder.
        if (file.startsWith(resources) && statSync(file, { throwIfNoEntry: false })?.isFile()) createReadStream(file).pipe(response);
        else next();
      });
    },
};

export default defineConfig(({ mode }) => ({
  base: './',
  // Answers unknown paths with 404 instead of `index.html`.
  appType: 'mpa',
  plugins: [lateResources],
  publicDir: resources,
  resolve: { alias: { '@views': folder('generated/views') } },
  build: { outDir: 'dist', emptyOutDir: true, target: 'es2022', chunkSizeWarningLimit: 2000, rolldownOptions: { input: pagesOf(mode) } },
  server: { watch: { ignored: ['**/generated/resources/**', '**/.cache/**', '**/dist/**'] } },
}));
