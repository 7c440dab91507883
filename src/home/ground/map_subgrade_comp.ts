import { UI_MapSubgradeComp } from '@views/Home';
import type { Loader } from '../../toolkit';
import { partOf, visibleArea } from '../layers/map_view_area';
import { MapManager } from '../map_manager';
import { pictures } from './house_pictures';

const [tileWide, tileHigh] = [1156, 2055];

/** The painted ground under the house. It knows what is in view, and lets the pictures of the whole map follow. */
export class MapSubgradeComp extends UI_MapSubgradeComp {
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
    const isIn = (at: number, size: number, from: number, to: number) => at >= Math.floor(from / size) && at <= Math.floor(to / size);
    this.eachTile((tile, row, column) => {
      tile.visible = isIn(column, tileWide, area.left, area.right) && isIn(row, tileHigh, area.top, area.bottom);
    });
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
