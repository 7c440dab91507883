import type { MPanel } from './panel';
import type { PanelArgs } from './panel_args';
import { type Action, run } from './run';

const places = {
  open: ['openEffectHandler', 'defOpenEffectHandler'],
  close: ['closeEffectHandler', 'defCloseEffectHandler'],
} as const;

/** Plays the effect of the opening, or else the default effect of the panel. Returns false if there is none. */
export function playEffect(kind: keyof typeof places, args: PanelArgs | undefined, panel: MPanel, done: Action): boolean {
  const [inArgs, inPanel] = places[kind];
  const effect = args?.[inArgs] ?? panel[inPanel];
  if (!effect) return false;
  const end = (): void => {
    if (effect.once && args?.[inArgs] === effect) args[inArgs] = undefined;
    else if (effect.once) panel[inPanel] = undefined;
    done();
  };
  run(() => effect(panel, end));
  return true;
}
