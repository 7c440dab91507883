import { UI_MapUIExpressionPopPanel } from '@views/Home';

/** A picture that floats over the map and is nobody's. */
export class MapUIExpressionPopPanel extends UI_MapUIExpressionPopPanel {
  /** All kinds look alike. */
  override setData(_kind: number, picture: string): void {
    this.m_loader_expression.url = picture;
  }
}
