import { DataProxy, data_bind } from '../core/records';

/** 0 unread, 1 read, and its reward claimed if it has one. */
export type MailState = number;

export interface MailTexts {
  /** Text ids of the title and the message, and the values that are inserted into the message. */
  title: string;
  msg: string;
  msgArgs: unknown[];
}

/** Data about the player: times, daily counters, one-time events, mails and scores. Times are server times. */
@data_bind('local_user')
export class UserMiscRecord extends DataProxy {
  // Counters of the current day
  /** Milliseconds played. */
  user_onlineTime = 0;
  user_share_time = 0;
  declare daily_login_times: number;
  declare insert_num?: number;
  declare user_login_today?: boolean;

  // The account
  declare user_openID?: string;
  declare user_register_time?: number;
  declare user_loginTime?: number;
  /** Time at which the player was last online. */
  declare user_lastOnlineTime?: number;
  /** Milliseconds of the last absence. */
  user_offLineTime = 0;
  /** How often the game was started. */
  gameTimes = 0;
  user_systemNameNumber = 0;
  isTester = false;
  new_user: 0 | 1 = 0;
  declare user_tabtab_token?: string;
  declare isDebugAccount?: boolean;
  declare debugOfflineTime?: number;

  // Times at which the next day, the next day that starts at 5:00, and the next week and month begin
  declare user_tomorrowZero?: number;
  declare user_tomorrowFive: number;
  declare user_tomorrowWeekZero: number;
  declare user_tomorrowMonthZero?: number;

  // First-time events that start a tutorial
  fristMotherPropCD = true;
  fristBoxCD = true;
  firstHandBubble = true;
  firstPower = true;
  hasGetFirstPack: 0 | 1 = 0;
  fristOrderReward = true;
  fristFunReward = true;
  declare hasFristReward: 0 | 1;
  extraOrderWeakGuideTimes = 3;
  declare user_guide_complete?: boolean | number;
  declare isOpenReview?: boolean;

  // Free uses left
  declare motherPropAddSpeedFreeTimes?: number;
  declare bubbleFreeTimes?: number;
  declare boxFreeTimes?: number;
  declare extraVideoRewardFreeTimes?: number;

  // Mails by id: `user_mail` has those of the server, the others those that the game itself has written
  user_mail: Record<string, MailState> = {};
  local_mail: Record<string, MailState> = {};
  local_mail_info: Record<string, string> = {};
  local_mail_text_info: Record<string, MailTexts> = {};
  local_mail_deleteTime: Record<string, number> = {};

  // Scores for payments (status) and for activity (action)
  declare user_statusValue: number;
  declare user_actionValue: number;
  declare user_banner_times: number;
  declare user_ltv_value?: number;
}
