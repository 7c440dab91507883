/** Writes the id of the main screen to the page's canvas, for browser tests and other tools outside the game. */
export function markScreen(panelId: string): void {
  globalThis.document?.querySelector('canvas')?.setAttribute('data-panel', panelId);
}
