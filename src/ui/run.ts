import { MDebug } from '../core/debug';

export type Action = () => void;

/** Runs a handler. Logs an error that it throws, so that the caller can continue. */
export function run(action: Action | null | undefined): void {
  try {
    action?.();
  } catch (error) {
    MDebug.error('a handler failed', error);
  }
}
