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

/** Replaces the loading of picture files. The returned function completes a file, or makes it fail. */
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

test('ignores a picture that arrives after the address has changed, and shows nothing for a missing one', async () => {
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

test('keeps the address that was set last, even if an older one arrives later, and ignores one that fails', async () => {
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

test('shows nothing while an address is late, but keeps the old content for one that arrives at once', async () => {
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

test('centres a component, scales it to fit the area, and finds its children by path', () => {
  const it = showLoader();
  it.url = 'ui://Test/Inner';
  const deep = it.parent!.getChildByPath('it/deep')!;
  expect([deep.showing, it.component!.scaleX, it.component!.localToGlobal()]).toEqual([true, 2, { x: 0, y: 50 }]);
  const { component } = it;
  it.url = '';
  expect([component!.disposed, it.component]).toEqual([true, undefined]);
});
