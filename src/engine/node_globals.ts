// The renderer reads `navigator` while it loads, and Node 20 has none.
globalThis.navigator ??= { userAgent: 'node', platform: 'node', maxTouchPoints: 0 } as Navigator;
