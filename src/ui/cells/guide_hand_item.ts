import { UI_GuideHandItem } from '@views/Common';
import type { UIObject } from '../../toolkit';

/** The pointing hand of tutorials and hints. Its ring and flowers can be scaled down or hidden. */
export class GuideHandItem extends UI_GuideHandItem {
  /** Original sizes of the flowers. */
  private baseSize!: ReadonlyMap<UIObject, { width: number; height: number }>;

  override init(): void {
    const flowers = this.children.filter((it) => it.name.startsWith('loader_flower'));
    this.baseSize = new Map(flowers.map((it) => [it, { width: it.width, height: it.height }]));
  }

  setMCScale(scale: number): void {
    this.m_comp_click.setScale(scale);
    for (const [flower, { width, height }] of this.baseSize) flower.setSize(width * scale, height * scale);
  }
}
