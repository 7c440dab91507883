/**
 * The steps that turn sources into the files that the game loads, each with the files and folders that make it run again when they change.
 * A step is a module in this folder that exports `run`. The sources are listed here and not in the steps, so that they can be watched even
 * if a fault in one of them prevents the import of the step.
 */
export const sources = {
  tables: [
    'content/tables',
    'content/items',
    'content/world',
    'content/texts/scenes',
    'content/art/rendered/clothes',
    'content/art/people/moves.ts',
    'content/art/effects/emoji.ts',
    'src/core/enums.ts',
    'tools/content/table.ts',
    'tools/content/tsv.ts',
  ],
  texts: ['content/texts', 'tools/content/text_files.ts'],
  items: ['content/items', 'tools/art/recipe.ts', 'tools/content/tsv.ts'],
  art: [
    'content/art/rendered',
    'content/art/people',
    'content/tables/characters.ts',
    'tools/art',
    'tools/content/skeleton_file.ts',
    'src/wardrobe/slots.ts',
  ],
  effects: [
    'content/art/effects',
    'content/art/rendered/handbook/eileen',
    'content/ui/kit/look.ts',
    'src/engine/skeleton_tracks.ts',
    'tools/art/effects.ts',
    'tools/art/skeleton/keys.ts',
    'tools/content/skeleton_file.ts',
    'tools/ui/draw.ts',
  ],
  grounds: ['content/art/grounds.ts', 'content/art/season_grounds.ts', 'content/ui/kit', 'tools/ui/draw.ts', 'tools/art/recipe.ts'],
  map: [
    'content/art/rendered/house',
    'content/art/rendered/ground',
    'content/items/furniture.tsv',
    'content/items/furniture.ts',
    'src/home/ground/look_files.ts',
  ],
  sounds: ['content/sounds', 'tools/content/sound_worker.ts', 'tools/content/sound_encoders.ts'],
  fonts: ['content/texts', 'src/core/language.ts', 'tools/content/true_type.ts', 'tools/content/text_files.ts', 'NOTICES.md'],
  ui: [
    'content/ui',
    'content/world',
    'content/art/house/plan.js',
    'content/art/rendered/house',
    'content/art/rendered/people',
    'content/art/rendered/places/arrival',
    'tools/ui',
    'tools/art/recipe.ts',
    'src',
  ],
  bundle: ['generated/resources/res/config', 'tools/content/text_files.ts'],
  references: [
    'generated/resources/res/config',
    'content/tables/references.ts',
    'content/texts',
    'content/items',
    'content/art/rendered/clothes',
    'generated/resources/res/resource/map/map1/looks.json',
    'src',
    'tools/content/code_names.ts',
    'tools/content/tsv.ts',
  ],
} as const satisfies Record<string, readonly string[]>;

export type StepName = keyof typeof sources;

export const stepNames = Object.keys(sources) as StepName[];

/** Steps that read the results of the others. */
export const lastSteps: readonly StepName[] = ['bundle', 'references'];

export const isStepName = (name: string): name is StepName => Object.hasOwn(sources, name);
