import { installPackages, run } from './install.mjs';

installPackages();
run('npm', ['run', '--silent', 'content']);
run('npx', ['vite', 'build']);
