import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { DataManager, DataProxy, data_bind } from '../core/records';
import { type HeadRow, ItemConfig } from '../core/tables/item_config';
import { ItemManager, onGrant, onRenewal } from '../items';

@data_bind('local_frame')
export class HeadFrameRecord extends DataProxy {
  declare ownFrameID: number[];
  declare curFrameID: number;
}

/** Manages the frames for the player's picture: those that the player owns, and the current one. */
export class HeadFrameManager {
  private static made: HeadFrameManager | undefined;
  private readonly record = DataManager.inst.getDataRecorde<HeadFrameRecord>('local_frame');

  static get ins(): HeadFrameManager {
    HeadFrameManager.made ??= new HeadFrameManager();
    return HeadFrameManager.made;
  }

  private constructor() {
    this.fill();
    onRenewal('local_frame', this, this.fill);
  }

  get allHeadFrameCfg(): Readonly<Record<string, HeadRow>> {
    return ItemConfig.ins.headCfg;
  }

  getHeadFrameCfgById(id: number): HeadRow | undefined {
    return this.allHeadFrameCfg[id];
  }

  /** Id of the frame that every player owns. */
  get defaultID(): number {
    return Number(Object.keys(this.allHeadFrameCfg)[0]);
  }

  get CurFrameID(): number {
    return this.record.curFrameID;
  }

  getCurFrameUrl(): Promise<string> {
    return this.getFrameUrlById(this.CurFrameID);
  }

  getFrameUrlById(id = this.defaultID): Promise<string> {
    return ItemManager.inst.getItemUrlById(id);
  }

  checkCurHeadFrameHave(id: number): boolean {
    return this.record.ownFrameID.includes(id);
  }

  saveFrameChange(id: number): void {
    if (id === this.record.curFrameID) return;
    this.record.curFrameID = id;
    EventManager.ins.emit(EventType.CHANGE_USER_FRAME);
    EventManager.ins.emit(EventType.UPDATE_HEAD_FRAME_UI);
  }

  /** Adds a frame and makes it the current one. */
  addHeadFrameId(id: number): void {
    if (this.checkCurHeadFrameHave(id)) return;
    this.record.ownFrameID.push(id);
    this.saveFrameChange(id);
  }

  removeHeadFrameId(id: number): void {
    if (!this.checkCurHeadFrameHave(id)) return;
    this.record.ownFrameID.splice(this.record.ownFrameID.indexOf(id), 1);
    if (id === this.record.curFrameID) this.saveFrameChange(this.defaultID);
  }

  private fill(): void {
    if (!this.record.ownFrameID?.length) this.record.ownFrameID = [this.defaultID];
    this.record.curFrameID ??= this.defaultID;
  }
}

onGrant('head', ({ id }) => HeadFrameManager.ins.addHeadFrameId(id));
