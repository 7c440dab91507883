import { DataProxy, data_bind } from '../core/records';

/** How far the player is with one of the events. */
export interface SubData {
  m_eventId: number;
  /** On the server's clock; -1 for none. */
  m_deadline: number;
  /** It has begun, and is not settled yet. */
  m_isOpen: boolean;
  /** The party's time is over; the challenge is won. */
  m_isComplete: boolean;
  /** The challenge's time is over. */
  m_timeout: boolean;
  /** The player has seen the end, and its board goes next. */
  m_done: boolean;
  /** Experience of the party's present level; tickets of the challenge. */
  m_nowExp: number;
  m_nowLvl: number;
  m_openSubCount: number;
  /** Orders of the challenge's present run, and how many it takes. */
  m_doneOrder: number;
  m_maxOrder: number;
  m_succCount: number;
}

@data_bind('local_subsidiary')
export class SubsidiaryRecord extends DataProxy {
  /** The event that was picked last. While it is 2 and nothing runs, the challenge's board is open and waits for its start. */
  m_prepareEventId = -1;
  /** By event. */
  m_subData: Record<string, SubData> = {};

  // Here older versions kept the party.
  declare m_deadline?: Record<string, number> | null;
  declare m_nowExp?: number;
  declare m_nowLvl?: number;
  declare m_subOpenTimes?: number;
  declare temp_recordReward?: unknown;
}

const party = 1;

/** Gives both events everything that their rules ask for. */
export function fillSubData(record: SubsidiaryRecord): void {
  for (const event of [party, 2]) {
    const older = event === party ? olderParty(record) : {};
    const data = { ...newSubData(event), ...older, ...record.m_subData[event] };
    if (!(data.m_deadline > 0)) data.m_deadline = -1;
    data.m_nowLvl ||= 1;
    record.m_subData[event] = data;
  }
  if (record.temp_recordReward) record.temp_recordReward = null;
}

function newSubData(event: number): SubData {
  return {
    m_eventId: event,
    m_deadline: -1,
    m_isOpen: false,
    m_isComplete: false,
    m_timeout: false,
    m_done: false,
    m_nowExp: 0,
    m_nowLvl: 1,
    m_openSubCount: 0,
    m_doneOrder: 0,
    m_maxOrder: 0,
    m_succCount: 0,
  };
}

function olderParty({ m_deadline, m_nowExp = 0, m_nowLvl = 1, m_subOpenTimes = 0 }: SubsidiaryRecord): Partial<SubData> {
  const deadline = m_deadline?.[party] ?? -1;
  return { m_deadline: deadline, m_isOpen: deadline > 0, m_nowExp, m_nowLvl, m_openSubCount: m_subOpenTimes };
}
