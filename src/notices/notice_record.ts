import { DataProxy, data_bind } from '../core/records';

/** Not used by the game, but part of every save. */
@data_bind('local_notice')
export class NoticeRecord extends DataProxy {
  _date = -1;
}
