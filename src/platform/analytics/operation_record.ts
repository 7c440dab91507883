import { DataProxy, data_bind } from '../../core/records';

/** Numbers the videos that are counted one by one. */
@data_bind('local_operation')
export class OperationRecord extends DataProxy {
  join = {};
  /** Extra rewards of today. */
  m_extraIndex = 0;
  /** Towards the pack for new players. */
  m_newGiftIndex = 0;
  m_clothGiftIndex = 0;
}
