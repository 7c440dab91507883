import { installPackages, run } from './install.mjs';

installPackages();
run('node', ['--import', 'tsx', 'tools/serve.ts', ...process.argv.slice(2)]);
