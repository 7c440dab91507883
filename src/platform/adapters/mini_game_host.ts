import type { HostAd } from './host_ads';

export interface Answers<Result = unknown> {
  success?: (result: Result) => void;
  fail?: (reason?: { errMsg?: string }) => void;
  complete?: () => void;
}

interface Profile {
  nickName: string;
  avatarUrl: string;
}

export interface UserInfoButton {
  onTap(listener: (answer: { userInfo?: Profile }) => void): void;
  show(): void;
  hide(): void;
  destroy(): void;
}

/** Functions of WeChat's and QQ's mini-game hosts that the game uses. Older versions lack some of them. */
export interface MiniGameHost {
  getSystemInfoSync(): { screenWidth: number; SDKVersion?: string };

  // Ads
  createRewardedVideoAd(options: { adUnitId: string; multiton?: boolean }): HostAd;
  createInterstitialAd(options: { adUnitId: string }): HostAd;
  createBannerAd(options: { adUnitId: string; style: object }): HostAd;
  createCustomAd?(options: { adUnitId: string; adIntervals: number; style: object }): HostAd;
  createGridAd?(options: { adUnitId: string; adIntervals: number; style: object; adTheme: string; gridCount: number }): HostAd;

  // Sharing
  onShareAppMessage?(content: () => object): void;
  onShow?(listener: () => void): void;
  onHide?(listener: () => void): void;

  // The player
  getSetting(answers: Answers<{ authSetting: Record<string, boolean> }>): void;
  getUserInfo(answers: Answers<{ userInfo: Profile }>): void;
  createUserInfoButton(options: object): UserInfoButton;
  setClipboardData?(options: { data: string } & Answers): void;
}
