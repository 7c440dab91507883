/** The renderer's types under the names that the other folders use. Only `engine/` and `toolkit/` import the renderer itself. */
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
