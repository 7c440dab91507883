import type { Step } from './step';

/** The large pictures behind boards and shops. */
export const step: Step = {
  sources: ['content/art/grounds.ts', 'content/ui/kit/look.ts', 'tools/ui/draw.ts', 'tools/art/recipe.ts'],
  async run() {
    const [{ grounds }, { drawLook }, { writeResource }] = await Promise.all([
      import('../../content/art/grounds'),
      import('../ui/draw'),
      import('./step'),
    ]);
    for (const [name, look] of Object.entries(grounds)) {
      writeResource(`res/resource/bg/${name}.png`, (await drawLook(look)).toBuffer('image/png'));
    }
  },
};
