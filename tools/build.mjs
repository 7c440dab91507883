import { installPackages, run } from './install.mjs';

const options = process.argv.slice(2);

installPackages();
run('npm', ['run', '--silent', 'content']);
if (options.length) run('node', ['--import', 'tsx', 'tools/build_host.ts', ...options]);
else run('npx', ['vite', 'build']);
