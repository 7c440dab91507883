/*
 * Checks that a package can be used before all its atlases are there, and that pictures already on
 * screen are filled in later. The definition and the pictures come from functions put into
 * `loader.files`. Each test keeps one sprite and compares its texture source before and after the
 * late atlas arrives.
 */
import '../engine/node';

import { expect, test, vi } from 'vitest';
import { loader } from '../engine/loader';
import type { PackageDefinition } from './definition';
import { component } from './fixture';
import { packages, root } from './index';
import { type Sprite, Texture } from './nodes';

test('shows a picture once its atlas has loaded', async () => {
  // Atlas 1 is outside `firstAtlases: 1`, so `loadFirst` asks only for `0.webp` and this picture
  // starts out transparent.
  const pictures = { late: { id: 'late0', atlas: 1, frame: [0, 0, 1, 1], size: [30, 20] } } satisfies PackageDefinition['pictures'];
  const place = { name: 'it', x: 0, y: 0, width: 30, height: 20 };
  const components = { Main: component([{ type: 'picture', address: 'ui://Late/late', ...place }]) };
  const definition = { id: 'late0000', name: 'Late', components, pictures, atlases: ['0.webp', '1.webp'], firstAtlases: 1 };
  // Taken out before it is replaced, so that the replacement calls the earlier function and not
  // itself.
  const { picture } = loader.files;
  Object.assign(loader.files, { json: async () => definition, picture: () => picture('ui/Common_0.webp', 1) });

  expect(await packages.loadFirst('ui/Late')).toBe(true);
  const sprite = root.addChild(packages.create('Late', 'Main')!).getChild('it')!.node.children[0] as Sprite;
  const seen: number[] = [];
  // The empty step records the placeholder's width. The second step swaps the source inside the
  // texture that the sprite already holds.
  for (const load of [async () => {}, () => packages.load('ui/Late')]) {
    await load();
    seen.push(sprite.texture.source.width);
  }
  expect(seen).toEqual([1, expect.toSatisfy((width) => width > 1)]);
  // The size comes from the definition, not from the 1 by 1 frame.
  expect(sprite.width).toBe(30);
});

test('adds the first pictures of a package when the network is back', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const pictures = { frame: { id: 'frame', atlas: 0, frame: [0, 0, 1, 1], size: [30, 20] } } satisfies PackageDefinition['pictures'];
  const components = { Main: component([{ type: 'picture', name: 'it', address: 'ui://Poor/frame', x: 0, y: 0, width: 30, height: 20 }]) };
  const definition = { id: 'poor0000', name: 'Poor', components, pictures, atlases: ['poor.webp'], firstAtlases: 1 };
  const source = Texture.WHITE.source;
  let isGone = true;
  const picture = () => (isGone ? Promise.reject(new Error('Failed to fetch')) : Promise.resolve(source));
  Object.assign(loader.files, { json: async () => definition, picture });

  // Not awaited yet: a load that waits for a fake timer could not end before the time advances.
  const loading = packages.loadFirst('ui/Poor');
  await vi.advanceTimersByTimeAsync(13_000);
  // True although the atlas failed, because the definition alone is enough to add the package.
  expect(await loading).toBe(true);
  const sprite = root.addChild(packages.create('Poor', 'Main')!).getChild('it')!.node.children[0] as Sprite;
  expect(sprite.texture.source).not.toBe(source);
  isGone = false;
  await vi.advanceTimersByTimeAsync(9000);
  expect(sprite.texture.source).toBe(source);
  vi.useRealTimers();
});
