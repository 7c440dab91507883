import { DataProxy, data_bind } from '../../core/records';

/** Running numbers of videos, which are reported with each video. */
@data_bind('local_operation')
export class OperationRecord extends DataProxy {
  join = {};
  /** Today's videos for extra rewards. */
  m_extraIndex = 0;
  /** Videos for the pack for new players. */
  m_newGiftIndex = 0;
  m_clothGiftIndex = 0;
}
