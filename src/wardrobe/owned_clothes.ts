import { DataManager, DataProxy, data_bind } from '../core/records';
import { logGain } from '../items/change_log';
import { COMMON_ITEM } from '../items/change_sources';
import { onRenewal } from '../items/record_renewal';

/** What the wardrobe holds, and what the player's figure wears. */
@data_bind('local_wardrobe')
export class WardrobeRecord extends DataProxy {
  /** By cloth id: 1 new, 0 seen. */
  declare ownCloth: Record<number, 0 | 1>;
  /** By place on the body. */
  declare currentCloth?: Record<number, number>;
  declare curEffectID?: number;
  declare curBgID?: number;
  /** Something new since the player last looked there. */
  declare effctNewRed?: boolean;
  declare BgNewRed?: boolean;
}

/** The clothes that the player owns, and what is new in the wardrobe. */
export class OwnedClothes {
  private static made: OwnedClothes | undefined;
  readonly record = DataManager.inst.getDataRecorde<WardrobeRecord>('local_wardrobe');

  static get ins(): OwnedClothes {
    OwnedClothes.made ??= new OwnedClothes();
    return OwnedClothes.made;
  }

  private constructor() {
    this.fill();
    onRenewal('local_wardrobe', this, this.fill);
  }

  setNewCloth(id: number, source?: number): void {
    if (id in this.record.ownCloth) return;
    this.record.ownCloth[id] = 1;
    logGain(COMMON_ITEM.CLOTH, 1, source, id);
  }

  /** 1 new, 0 seen; nothing for a cloth that the player doesn't own. */
  getClothNew(id: number): 0 | 1 | undefined {
    return this.record.ownCloth[id];
  }

  setTotalBgNewState(isNew: boolean): void {
    this.record.BgNewRed = isNew;
  }

  setTotalEffectNewState(isNew: boolean): void {
    this.record.effctNewRed = isNew;
  }

  private fill(): void {
    this.record.ownCloth ??= {};
  }
}
