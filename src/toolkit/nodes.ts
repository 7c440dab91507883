// The parts of the renderer that draw the toolkit's shapes, pictures and fills.
import 'pixi.js/graphics';
import 'pixi.js/mesh';
import 'pixi.js/sprite-nine-slice';

export { CanvasSource, DOMAdapter, Mesh, MeshGeometry } from 'pixi.js';
export { DisplayNode, Graphics, Matrix, NineSliceSprite, Rectangle, Sprite, Texture } from '../engine/display';
