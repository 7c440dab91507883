import { DataProxy, data_bind } from '../core/records';

/** Part of every save. */
@data_bind('local_notice')
export class NoticeRecord extends DataProxy {
  _date = -1;
}
