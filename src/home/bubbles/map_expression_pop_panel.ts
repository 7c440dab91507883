import { UI_MapExpressionPopPanel } from '@views/Home';

/** Emoji above a character on the map. */
export class MapExpressionPopPanel extends UI_MapExpressionPopPanel {
  override setData(picture: string): void {
    this.m_loader_expression.url = picture;
  }
}
