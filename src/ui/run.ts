import { MDebug } from '../core/debug';

export type Action = () => void;

/** Runs what somebody has handed over. When it fails, the rest goes on. */
export function run(action: Action | null | undefined): void {
  try {
    action?.();
  } catch (error) {
    MDebug.error('a handler failed', error);
  }
}
