import { soundOf } from '../../content/sounds/master';
import { music } from '../../content/sounds/music';
import type { Samples } from '../../content/sounds/sound';
import { codeOf, makeResource } from './step';

const code = codeOf('tools/content/sound_encoders.ts');
/** Music takes seconds to play, so it is played again only when one of these files has changed. */
const musicCode = codeOf(...['instruments', 'master', 'music', 'sound', 'tune'].map((file) => `content/sounds/${file}.ts`));
/** Loaded only when there is something to encode, as that takes longer than most sounds. */
const encoders = () => import('./sound_encoders');

process.on('message', async (name: string) => {
  let played: Samples[] | undefined;
  const channels = (): Samples[] => {
    played ??= soundOf(name);
    return played;
  };
  const madeOf = [code, ...(name in music ? [musicCode] : channels())];
  await makeResource(`music/${name}.m4a`, madeOf, async () => (await encoders()).toM4a(channels()));
  await makeResource(`music/${name}.ogg`, madeOf, async () => (await encoders()).toOgg(channels()));
  process.send?.('done');
});
process.send?.('ready');
