import { UI_MapExpressionPopPanel } from '@views/Home';

/** What somebody on the map feels. */
export class MapExpressionPopPanel extends UI_MapExpressionPopPanel {
  override setData(picture: string): void {
    this.m_loader_expression.url = picture;
  }
}
