export * from './boxes';
export * from './colors';
export * from './confetti';
export * from './fonts';
export { type Box, boxed, drawn, emoji, type Fill, file, type Layer, type Look, type Painter } from './look';
export * from './marks';
export * from './motions';
export * from './parts';
export * from './pieces';
