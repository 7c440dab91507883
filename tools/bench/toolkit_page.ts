import { clock, timers } from '../../src/engine/clock';
import { Texture } from '../../src/engine/display';
import { stage } from '../../src/engine/stage';
import { Component, factory, packages, root } from '../../src/toolkit';
import type { ChildDefinition, ComponentDefinition } from '../../src/toolkit/definition';

/** Returns a cell of the board, with as many children, pages and transitions as the game's largest component. */
function cell(): ComponentDefinition {
  const place = (index: number) => ({ x: (index % 8) * 16, y: Math.floor(index / 8) * 20, width: 40, height: 40 });
  const children = Array.from({ length: 40 }, (_, index): ChildDefinition => {
    const base = { name: `part${index}`, ...place(index), gears: [{ controller: `c${index % 16}`, show: [index < 12 ? 0 : 1] }] };
    if (index % 8 === 7)
      return { ...base, type: 'text', text: `${index}`, style: { size: 18, color: '#ffffff', stroke: '#7a4a22', strokeWidth: 4 } };
    return { ...base, type: 'picture', address: 'ui://Bench/dot' };
  });
  return {
    id: 'cell0',
    kind: 'component',
    size: [136, 136],
    children,
    controllers: Array.from({ length: 16 }, (_, index) => ({ name: `c${index}`, pages: ['off', 'on'] })),
    transitions: Array.from({ length: 30 }, (_, index) => ({
      name: `t${index}`,
      keys: ['scale', 'alpha', 'position'].map((kind, at) => ({
        at: at * 100,
        target: `part${(index + at) % 12}`,
        kind: kind as 'scale',
        value: kind === 'alpha' ? 0.5 : [1, 1],
        to: kind === 'alpha' ? 1 : [1.3, 1.3],
        duration: 400,
        repeat: 1,
        back: true,
      })),
    })),
  };
}

const FURNITURE = 4000;
const AREAS = 1300;

function map(): ComponentDefinition {
  const place = (index: number) => ({ x: (index * 397) % 9232, y: (index * 811) % 8220, width: 120, height: 90 });
  const furniture = Array.from(
    { length: FURNITURE },
    (_, index): ChildDefinition => ({
      type: 'loader',
      name: `f${index}`,
      address: 'ui://Bench/dot',
      ...place(index),
      hidden: true,
    }),
  );
  const areas = Array.from(
    { length: AREAS },
    (_, index): ChildDefinition => ({
      type: 'graph',
      shape: 'none',
      name: `a${index}`,
      ...place(index),
      skew: [20, 0],
    }),
  );
  return { id: 'map00', kind: 'component', size: [9232, 8220], children: [...furniture, ...areas] };
}

class HomeMap extends Component {
  static override readonly members = { children: map().children.map((it) => it.name) };
}

function dot(): Texture {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = 64;
  const context = canvas.getContext('2d')!;
  context.fillStyle = '#ff9d3f';
  context.arc(32, 32, 30, 0, 7);
  context.fill();
  return Texture.from(canvas);
}

function time(work: () => void): number {
  const start = performance.now();
  work();
  return Math.round((performance.now() - start) * 100) / 100;
}

type Times = Record<string, number>;

let cells: Component[] = [];
let home: Component | undefined;

/**
 * Scenes to measure. Each returns how long its steps took. The animations that it starts keep running, so that their frames can be
 * measured.
 */
const scenes: Record<string, () => Times | Promise<Times>> = {
  async board() {
    await stage.start(document.querySelector('canvas')!);
    packages.add(
      {
        id: 'bench000',
        name: 'Bench',
        components: { Cell: cell(), Map: map() },
        pictures: { dot: { id: 'dot', atlas: 0, frame: [0, 0, 64, 64], size: [40, 40] } },
        atlases: ['dot'],
      },
      [dot()],
    );
    factory.setExtension('ui://Bench/Map', HomeMap);
    const build = () => Array.from({ length: 63 }, () => packages.create('Bench', 'Cell')!);
    const first = time(() => {
      cells = build();
    });
    const show = time(() => {
      cells.forEach((it, index) => {
        it.setPosition((index % 7) * 118, Math.floor(index / 7) * 150);
        root.addChild(it);
      });
    });
    return { 'build 63 cells': first, 'show them': show, 'build 63 more': time(build) };
  },
  boardThatLoops() {
    const start = () => {
      for (const it of cells) it.getTransition('t0')!.play(-1);
    };
    return { 'start 63 transitions': time(start) };
  },
  hiddenBoard() {
    root.visible = false;
    return {};
  },
  map() {
    root.visible = true;
    const dispose = time(() => root.removeChildren(true));
    const build = time(() => {
      home = packages.create('Bench', 'Map')!;
    });
    const show = time(() => {
      home!.layered = true;
      root.addChild(home!);
      for (let index = 0; index < 150; index++) home!.getChild(`f${index}`)!.visible = true;
    });
    return { 'dispose 63 cells': dispose, 'build the map': build, 'show it': show };
  },
  movedMap() {
    timers.frameLoop(1, home, () => {
      home!.x -= 1;
    });
    root.touches.objectAt(400, 700);
    return { 'find the touched object': time(() => root.touches.objectAt(400, 700)) };
  },
};

Object.assign(globalThis, { scenes, clock });
