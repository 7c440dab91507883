import { boardItem, picture, type References, rowOf, within } from '../../tools/content/references';

/** What the story and the tutorial point at, beside what `references.ts` has. */
export const storyReferences: References = {
  'config/chapter': { 'tasks.*.picture': picture },
  'config/guide': {
    'step.*.ui': rowOf('config/ui'),
    'step.*.startfunction': within(/(?:Prop:|_)(\d+)/, boardItem),
  },
};
