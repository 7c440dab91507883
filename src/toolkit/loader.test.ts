import '../engine/node';

import { afterEach, expect, test } from 'vitest';
import { clock } from '../engine/clock';
import { Texture } from '../engine/display';
import { loader as files } from '../engine/loader';
import { area, component, load, show } from './fixture';
import type { Loader } from './index';

const { picture } = files.files;
afterEach(() => {
  files.files.picture = picture;
});

/** Answers picture files when the test wants, or lets them fail. */
function answerByHand(): (path: string, good?: boolean) => Promise<void> {
  const waiting = new Map<string, (good: boolean) => void>();
  files.files.picture = (path) =>
    new Promise((resolve, reject) => {
      waiting.set(path, (good) => (good ? resolve(Texture.WHITE.source) : reject(new Error('status 404'))));
    });
  return async (path, good = true) => {
    waiting.get(path)!(good);
    await new Promise((resolve) => setTimeout(resolve));
  };
}

function showLoader(): Loader {
  load({
    Inner: component([area('deep')], { size: [50, 50] }),
    Main: component([{ type: 'loader', name: 'it', x: 0, y: 0, width: 100, height: 200 }]),
  });
  return show('Main').getChild<Loader>('it')!;
}

test('a picture that comes late does not replace a newer one, and a missing one leaves a gap', async () => {
  const it = showLoader();
  const answer = answerByHand();
  const loaded: boolean[] = [];
  it.on('load', null, (good: boolean) => loaded.push(good));
  it.url = 'old.png';
  await Promise.resolve();
  it.url = 'new.png';
  await Promise.resolve();
  await answer('new.png');
  const [shown] = it.node.children;
  await answer('old.png');
  expect([it.contentWidth, it.node.children[0] === shown, loaded]).toEqual([1, true, [true]]);
  it.url = 'none.png';
  await Promise.resolve();
  await answer('none.png', false);
  expect([it.contentWidth, it.node.children.length, loaded]).toEqual([0, 0, [true, false]]);
});

test('the latest address holds, whenever it comes, and one that fails changes nothing', async () => {
  const it = showLoader();
  let tellOld = (_address: string) => {};
  const old = it.setUrl(
    new Promise((resolve) => {
      tellOld = resolve;
    }),
  );
  await it.setUrl(Promise.resolve('ui://Test/Inner'));
  tellOld('ui://Test/Main');
  await old;
  await it.setUrl(Promise.reject(new Error('no address')));
  expect(it.url).toBe('ui://Test/Inner');
});

test('nothing shows while an address is late, and what showed before stays for one that comes at once', async () => {
  const it = showLoader();
  it.url = 'ui://Test/Inner';
  await it.setUrl(Promise.resolve('ui://Test/Inner'));
  clock.step();
  expect(it.url).toBe('ui://Test/Inner');
  let tell = (_address: string) => {};
  const late = it.setUrl(
    new Promise((resolve) => {
      tell = resolve;
    }),
  );
  clock.step();
  expect([it.url, it.component]).toEqual(['', undefined]);
  tell('ui://Test/Inner');
  await late;
  expect(it.url).toBe('ui://Test/Inner');
});

test('a component is shown in the middle, as large as the area allows, and its children can be reached', () => {
  const it = showLoader();
  it.url = 'ui://Test/Inner';
  const deep = it.parent!.getChildByPath('it/deep')!;
  expect([deep.showing, it.component!.scaleX, it.component!.localToGlobal()]).toEqual([true, 2, { x: 0, y: 50 }]);
  const { component } = it;
  it.url = '';
  expect([component!.disposed, it.component]).toEqual([true, undefined]);
});
