import type { Step } from './step';

/** UI packages, their atlases, view classes and binders. The code is read for the hand-written classes of components. */
export const step: Step = {
  sources: ['content/ui', 'content/art/rendered/places/arrival', 'tools/ui', 'tools/art/recipe.ts', 'src'],
  async run() {
    const { buildPackages } = await import('../ui/build');
    await buildPackages();
  },
};
