import { UI_MapUIExpressionPopPanel } from '@views/Home';

/** Emoji on the map that belongs to no character. */
export class MapUIExpressionPopPanel extends UI_MapUIExpressionPopPanel {
  /** `_kind` has no effect: all kinds look the same. */
  override setData(_kind: number, picture: string): void {
    this.m_loader_expression.url = picture;
  }
}
