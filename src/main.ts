import { Main } from './boot/main';

new Main(document.querySelector('canvas') as HTMLCanvasElement);

if (import.meta.env.MODE !== 'production') void import('./inspect');
