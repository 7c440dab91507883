/** Names the main screen on the page's canvas, for whoever looks at the game from outside. */
export function markScreen(panelId: string): void {
  globalThis.document?.querySelector('canvas')?.setAttribute('data-panel', panelId);
}
