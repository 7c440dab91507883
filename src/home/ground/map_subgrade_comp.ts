import { UI_MapSubgradeComp } from '@views/Home';
import type { Loader } from '../../toolkit';
import { partOf, visibleArea } from '../layers/map_view_area';
import { MapManager } from '../map_manager';
import { pictures } from './house_pictures';

const [tileWide, tileHigh] = [1156, 2055];

/** The painted ground under the house. Also reports the visible area to `pictures`, which then loads the tiles of the whole map there. */
export class MapSubgradeComp extends UI_MapSubgradeComp {
  /** Range of the visible columns and rows of tiles. */
  private shown = '';

  override dispose(): void {
    pictures.clear();
    super.dispose();
  }

  renderMap(): void {
    const { inst: map } = MapManager;
    this.eachTile((tile, row, column) => {
      tile.url = map.getMapResUrl(map.curMapID, row, column);
      pictures.show(tile, `ground/${row}_${column}`);
    });
  }

  updateShowArea(_cells: readonly string[]): void {
    const map = this.parent ?? this;
    const area = visibleArea(map);
    const [left, right] = [area.left, area.right].map((x) => Math.floor(x / tileWide)) as [number, number];
    const [top, bottom] = [area.top, area.bottom].map((y) => Math.floor(y / tileHigh)) as [number, number];
    const shown = `${left} ${right} ${top} ${bottom}`;
    if (this.shown !== shown) {
      this.shown = shown;
      this.eachTile((tile, row, column) => {
        tile.visible = column >= left && column <= right && row >= top && row <= bottom;
      });
    }
    pictures.follow(area, map.scaleX);
  }

  private eachTile(change: (tile: Loader, row: number, column: number) => void): void {
    const [columns, rows] = MapManager.mapSize;
    for (let column = 0; column < columns; column++) {
      for (let row = 0; row < rows; row++) {
        const tile = partOf<Loader>(this, `loader_map_${row}_${column}`);
        if (tile) change(tile, row, column);
      }
    }
  }
}
