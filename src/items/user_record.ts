import { DataProxy, data_bind } from '../core/records';

/** 0 new, 1 done. */
export type MailState = number;

export interface MailTexts {
  /** Ids of texts, and what fills the message in. */
  title: string;
  msg: string;
  msgArgs: unknown[];
}

/** The player: times and markers, what happened today, what happens only once, mails and scores. Times are those of the server. */
@data_bind('local_user')
export class UserMiscRecord extends DataProxy {
  // Today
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
  /** The last moment played. */
  declare user_lastOnlineTime?: number;
  /** The last time away. */
  user_offLineTime = 0;
  /** How often the game was started. */
  gameTimes = 0;
  user_systemNameNumber = 0;
  isTester = false;
  new_user: 0 | 1 = 0;
  declare user_tabtab_token?: string;
  declare isDebugAccount?: boolean;
  declare debugOfflineTime?: number;

  // When the next day, day at five, week and month begin
  declare user_tomorrowZero?: number;
  declare user_tomorrowFive: number;
  declare user_tomorrowWeekZero: number;
  declare user_tomorrowMonthZero?: number;

  // First times, each told about by a tutorial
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

  // Mails by id: those of the server, and those that the game itself wrote
  user_mail: Record<string, MailState> = {};
  local_mail: Record<string, MailState> = {};
  local_mail_info: Record<string, string> = {};
  local_mail_text_info: Record<string, MailTexts> = {};
  local_mail_deleteTime: Record<string, number> = {};

  // Scores: what was paid, and how much is played
  declare user_statusValue: number;
  declare user_actionValue: number;
  declare user_banner_times: number;
  declare user_ltv_value?: number;
}
