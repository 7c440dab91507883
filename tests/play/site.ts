import { rmSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { build, preview } from 'vite';
import type { TestProject } from 'vitest/node';
import { buildSample } from '../sample/build_sample';

declare module 'vitest' {
  export interface ProvidedContext {
    site: string;
  }
}

/** Builds the game with `inspect`, once for all play tests, and serves it. */
export default async function serveTestSite(project: TestProject): Promise<() => Promise<void>> {
  // Each run has a folder of its own, so that two runs don't disturb each other.
  const outDir = `.cache/test-site-${process.pid}`;
  await build({ mode: 'test', logLevel: 'warn', build: { outDir, emptyOutDir: true, minify: false } });
  await buildSample(`${outDir}/tests/sample`);
  const server = await preview({ build: { outDir }, preview: { port: 0, host: '127.0.0.1' }, logLevel: 'warn' });
  const { port } = server.httpServer.address() as AddressInfo;
  project.provide('site', `http://127.0.0.1:${port}/`);
  return async () => {
    await server.close();
    rmSync(outDir, { recursive: true, force: true });
  };
}
