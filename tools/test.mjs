import { installBrowser, installPackages, run } from './install.mjs';

installPackages();
const CHROME = installBrowser();
run('npm', ['run', '--silent', 'content']);
run('npm', ['run', '--silent', 'check']);
run('npx', ['vitest', 'run', '--reporter=default', '--reporter=json', '--outputFile=.cache/tests.json', ...process.argv.slice(2)], {
  env: { ...process.env, CHROME },
});
