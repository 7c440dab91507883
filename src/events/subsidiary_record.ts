import { DataProxy, data_bind } from '../core/records';

/** The player's progress in an event. */
export interface SubData {
  m_eventId: number;
  /** Server time, or -1 if there is none. */
  m_deadline: number;
  /** Whether the event has started and its board has not been reset yet. */
  m_isOpen: boolean;
  /** Whether the time of the party is over, or the challenge is won. */
  m_isComplete: boolean;
  /** Whether the time of the challenge is over. */
  m_timeout: boolean;
  /** Whether the player has seen the end of the event. Its board is then reset. */
  m_done: boolean;
  /** Experience in the current level of the party, or tickets of the challenge. */
  m_nowExp: number;
  m_nowLvl: number;
  m_openSubCount: number;
  /** Completed orders of the current challenge, and the number that wins it. */
  m_doneOrder: number;
  m_maxOrder: number;
  m_succCount: number;
}

@data_bind('local_subsidiary')
export class SubsidiaryRecord extends DataProxy {
  /** Event that the player chose last. If it is 2 and no event runs, the challenge's board waits for its start. */
  m_prepareEventId = -1;
  /** Progress by event. */
  m_subData: Record<string, SubData> = {};

  // Fields in which older versions saved the party.
  declare m_deadline?: Record<string, number> | null;
  declare m_nowExp?: number;
  declare m_nowLvl?: number;
  declare m_subOpenTimes?: number;
  declare temp_recordReward?: unknown;
}

const party = 1;

/** Adds missing fields to the data of both events. Takes over the party from saves of older versions. */
export function fillSubData(record: SubsidiaryRecord): void {
  for (const event of [party, 2]) {
    const older = event === party ? partyOfOlderSave(record) : {};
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

function partyOfOlderSave({ m_deadline, m_nowExp = 0, m_nowLvl = 1, m_subOpenTimes = 0 }: SubsidiaryRecord): Partial<SubData> {
  const deadline = m_deadline?.[party] ?? -1;
  return { m_deadline: deadline, m_isOpen: deadline > 0, m_nowExp, m_nowLvl, m_openSubCount: m_subOpenTimes };
}
