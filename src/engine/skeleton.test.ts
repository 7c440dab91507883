/*
 * Plays a small figure with two bones on the shared clock and compares its positions, pictures,
 * drawing order and events with numbers worked out by hand from `data`. The figures share one
 * template, so a change that leaked into it would show in another figure. Poses depend on the
 * exact milliseconds passed to `clock.run`, and the figures are destroyed after each test, which
 * also takes them off the clock.
 */
import './node';
import { ImageSource, type Sprite, Texture } from 'pixi.js';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { clock } from './clock';
import { type Label, Skeleton, SkeletonTemplate } from './skeleton';
import type { SkeletonData } from './skeleton_data';

/**
 * At rest the joint of the hips is at (0, -100) and that of the arm at (20, -150). The expected
 * positions below start from these two points.
 */
const data: SkeletonData = {
  bones: [
    { name: 'hips', x: 0, y: -100 },
    { name: 'arm', parent: 'hips', x: 20, y: -50 },
  ],
  pictures: {
    body: { left: -30, top: -80, frame: [0, 0, 60, 80] },
    arm: { left: -5, top: 0, frame: [60, 0, 10, 40] },
    eyes: { left: -10, top: -70, frame: [70, 0, 20, 10] },
    shut: { left: -10, top: -68, frame: [70, 10, 20, 6] },
    glove: { left: -8, top: 30 },
    skirt: {
      left: -30,
      top: 0,
      frame: [0, 80, 60, 40],
      mesh: { points: [0, 0, 30, 0, 0, 40], triangles: [0, 1, 2], weights: [{ hips: 1 }, { hips: 1 }, { hips: 0.5, arm: 0.5 }] },
    },
  },
  slots: [
    { name: 'skirt', bone: 'hips', picture: 'skirt' },
    { name: 'body', bone: 'hips', picture: 'body' },
    { name: 'eyes', bone: 'hips', picture: 'eyes' },
    { name: 'arm', bone: 'arm', picture: 'arm' },
    { name: 'glove', bone: 'arm' },
  ],
  animations: {
    idle: {
      duration: 1000,
      bones: {
        arm: {
          rotation: [
            [0, 0],
            [500, 90, 'linear'],
            [1000, 0],
          ],
        },
      },
      slots: {
        eyes: {
          picture: [
            [600, 'shut'],
            [700, 'eyes'],
          ],
        },
        arm: {
          order: [
            [500, 'skirt'],
            [900, null],
          ],
        },
      },
      labels: [
        [0, 'start'],
        [500, 'top'],
      ],
    },
    jump: {
      duration: 400,
      bones: {
        hips: {
          y: [
            [0, 0],
            [200, -60],
            [400, 0],
          ],
        },
      },
      labels: [[400, 'landed']],
    },
  },
};

const sheet = (width: number, height: number) => new Texture({ source: new ImageSource({ width, height }) });
// In skeleton files, animations may be JSON text.
const animations = { ...data.animations, jump: JSON.stringify(data.animations.jump) };
const template = new SkeletonTemplate({ ...data, animations }, sheet(128, 128));
const built: Skeleton[] = [];

function build(): Skeleton {
  const skeleton = new Skeleton(template);
  built.push(skeleton);
  return skeleton;
}

/** Returns x and y of the upper left corner of a slot's picture, and its rotation in degrees. */
function place(skeleton: Skeleton, name: string): number[] {
  const { tx, ty, a, b } = skeleton.slot(name)!.node.localTransform;
  // Adding 0 turns the -0 that rounding can give into 0, which `toEqual` treats as a different
  // number.
  return [tx, ty, (Math.atan2(b, a) * 180) / Math.PI].map((it) => Math.round(it) + 0);
}

/** Returns the names of the slots in drawing order, the farthest first. */
function drawn(skeleton: Skeleton): string[] {
  const nodes = skeleton.slots[0]!.node.parent!.children;
  return nodes.map((node) => skeleton.slots.find((it) => it.node === node)!.name);
}

afterEach(() => {
  // `splice(0)` also empties the list, so that the next test starts without old figures.
  for (const skeleton of built.splice(0)) skeleton.destroy();
});

describe('animations', () => {
  it('rotates bones with their children, and changes pictures and the drawing order', () => {
    const skeleton = build();
    expect(place(skeleton, 'arm')).toEqual([15, -150, 0]);
    skeleton.play('idle');
    clock.run(500);
    // The arm's corner is (-5, 0) from its joint. A clockwise quarter turn makes that (0, -5),
    // hence (20, -155).
    expect(place(skeleton, 'arm')).toEqual([20, -155, 90]);
    expect(place(skeleton, 'body')).toEqual([-30, -180, 0]);
    expect(drawn(skeleton)).toEqual(['skirt', 'arm', 'body', 'eyes', 'glove']);
    clock.run(150);
    expect(skeleton.slot('eyes')!.picture).toBe('shut');
    clock.run(300);
    expect(skeleton.slot('eyes')!.picture).toBe('eyes');
    expect(drawn(skeleton)).toEqual(['skirt', 'body', 'eyes', 'arm', 'glove']);
    clock.run(550);
    // The clock is now at 1500, so the arm is turned by 90 degrees in the second loop. 'jump' has
    // no track for the arm and must put it back to 0.
    skeleton.play('jump');
    clock.run(200);
    expect(place(skeleton, 'arm')).toEqual([15, -210, 0]);
  });

  it('reports labels once per loop, and the end of a single play', () => {
    const skeleton = build();
    const heard: string[] = [];
    skeleton.events.on('label', undefined, ({ name }: Label) => heard.push(name));
    skeleton.events.on('stopped', undefined, () => heard.push('stopped'));
    skeleton.play('idle');
    clock.run(1900);
    // The labels pass at 0, 500, 1000 and 1500. The one at 0 counts because `play` sets `told`
    // slightly before the start.
    expect(heard).toEqual(['start', 'top', 'start', 'top']);
    heard.length = 0;
    skeleton.play('jump', { loop: false });
    clock.run(500);
    // 'landed' lies exactly at the end, and labels are reported before 'stopped'.
    expect(heard).toEqual(['landed', 'stopped']);
    expect([skeleton.duration('jump'), skeleton.duration(0), skeleton.duration('fly')]).toEqual([400, 1000, 0]);
  });

  it('plays a section, holds a single frame, and freezes at a rate of 0', () => {
    const skeleton = build();
    const stopped = vi.fn();
    skeleton.events.on('stopped', undefined, stopped);
    // An empty section that loops is held: `step` returns early, so the pose stays and 'stopped'
    // is not emitted.
    skeleton.play('idle', { start: 500, end: 500 });
    clock.run(300);
    expect(place(skeleton, 'arm')[2]).toBe(90);
    skeleton.play('idle', { loop: false, start: 250, end: 500 });
    // Halfway to the key at 500 the linear turn is 45 degrees. The clock hasn't run since `play`,
    // which shows the first pose itself.
    expect(place(skeleton, 'arm')[2]).toBe(45);
    clock.run(260);
    expect(stopped).toHaveBeenCalledTimes(1);
    skeleton.playbackRate = 0;
    skeleton.play('jump', { start: 200 });
    clock.run(100);
    // Even at a rate of 0 the first pose is applied: at 200 the hips are 60 higher, so -180
    // becomes -240.
    expect(place(skeleton, 'body')).toEqual([-30, -240, 0]);
  });

  it('lets listeners start another animation or destroy the skeleton', () => {
    const skeleton = build();
    // `play` raises `plays` in the middle of a step, by which `step` knows not to apply the pose
    // of the replaced animation.
    skeleton.events.on('label', undefined, () => skeleton.play('jump', { loop: false }));
    skeleton.events.on('stopped', undefined, () => skeleton.destroy());
    skeleton.play('idle');
    expect(() => clock.run(2000)).not.toThrow();
  });
});

describe('slots', () => {
  it('replaces and hides pictures without changing other figures of the same template', () => {
    const [dressed, bare] = [build(), build()];
    const glove = sheet(20, 16);
    dressed.slot('glove')!.replace(glove, 'glove');
    // Without a picture name the new picture keeps the centre of the old one, (0, -40) from the
    // hips. At 80 by 100 its corner is therefore (-40, -90), or (-40, -190) in the figure.
    dressed.slot('body')!.replace(sheet(80, 100));
    dressed.slot('eyes')!.hidden = true;
    expect(place(dressed, 'glove')).toEqual([12, -120, 0]);
    expect(place(dressed, 'body')).toEqual([-40, -190, 0]);
    expect(dressed.slots.map((it) => it.node.visible)).toEqual([true, true, false, true, true]);
    expect(bare.slots.map((it) => it.node.visible)).toEqual([true, true, true, true, false]);
    dressed.play('idle');
    clock.run(650);
    // 'idle' has no picture track for the glove, so `play` sets the slot's own picture to null.
    // The texture put in by code has to survive that.
    expect((dressed.slot('glove')!.node as Sprite).texture).toBe(glove);
    dressed.slot('glove')!.reset();
    dressed.slot('body')!.reset();
    expect(dressed.slot('glove')!.node.visible).toBe(false);
    expect(place(dressed, 'body')).toEqual([-30, -180, 0]);
  });

  it('bends meshes between their bones', () => {
    const skeleton = build();
    const points = () =>
      [...(skeleton.slot('skirt')!.node as unknown as { geometry: { positions: Float32Array } }).geometry.positions].map(Math.round);
    expect(points()).toEqual([0, -100, 30, -100, 0, -60]);
    skeleton.play('idle');
    clock.run(500);
    // The third point is at (0, -60) at rest, which is (-20, 90) from the arm's joint. The quarter
    // turn makes that (-90, -20), so the arm alone would move it to (-70, -170). The hips keep it
    // at (0, -60), and half of each gives (-35, -115).
    expect(points()).toEqual([0, -100, 30, -100, -35, -115]);
  });

  it('reports the size of the figure before an animation plays', () => {
    const skeleton = build();
    skeleton.scaleX = -2;
    // The body and the skirt span x from -30 to 30 and y from -180 to -60. The scale doesn't
    // count.
    expect([skeleton.width, skeleton.height]).toEqual([60, 120]);
  });
});
