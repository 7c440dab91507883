import '../engine/node';

import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { Skeleton } from '../engine/skeleton';
import { UIObject } from '../toolkit';
import { arrive, begin, fail, frames } from './fixture';
import { Portrait } from './portrait';

vi.spyOn(console, 'warn').mockImplementation(() => {});
let holder: UIObject;
let portrait: Portrait;

beforeEach(() => {
  begin();
  holder = new UIObject();
  holder.setSize(200, 300);
  portrait = new Portrait(holder);
});

const shown = () => holder.node.children as Skeleton[];

describe('a still character', () => {
  it('is the one that was requested last, in any order of loading', async () => {
    void portrait.addNpcRole('john');
    void portrait.addNpcRole('mike');
    void portrait.addNpcRole('mike');
    await arrive('N06');
    await arrive();
    await frames(50);
    expect(shown().map(({ x, y, playbackRate }) => [x, y, playbackRate])).toEqual([[100, 330, 0]]);
  });

  it('does not appear after its removal, and can be requested again after a failure', async () => {
    void portrait.addNpcRole('helena');
    await fail();
    void portrait.addNpcRole('helena');
    portrait.delRole();
    await arrive();
    await frames(50);
    expect(shown()).toEqual([]);
    void portrait.addNpcRole('helena');
    await arrive();
    await frames(50);
    expect(shown()).toHaveLength(1);
  });
});

describe("the player's character", () => {
  const wears = (slot: string): boolean => shown()[0]!.slot(slot)!.node.visible;

  it('fades in with the clothes that were requested last, and fades in again with other clothes', async () => {
    void portrait.addLeadModel();
    void portrait.addLeadModel([804002, 802001], 'bow');
    await arrive();
    await frames(50);
    await arrive();
    expect([shown().length, wears('hat'), wears('dress'), shown()[0]!.alpha]).toEqual([1, true, true, 0]);
    await frames(700);
    expect(shown()[0]!.alpha).toBe(1);

    void portrait.addLeadModel([804002, 807001], 'bow');
    expect(shown()[0]!.alpha).toBe(0);
    await arrive();
    expect([wears('hat'), wears('ring'), wears('dress')]).toEqual([false, true, true]);
  });
});
