import { Main } from './boot/main';

new Main(document.querySelector('canvas') as HTMLCanvasElement);
