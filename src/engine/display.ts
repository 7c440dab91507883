/** The renderer's types under the names that the floors above use. Nothing above `toolkit/` needs the renderer itself. */
export {
  Container as DisplayNode,
  Graphics,
  Matrix,
  NineSliceSprite,
  Point,
  Rectangle,
  Sprite,
  Text,
  TextStyle,
  Texture,
  TilingSprite,
} from 'pixi.js';
