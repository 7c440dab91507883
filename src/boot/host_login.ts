import { MDebug } from '../core/debug';
import { EnumPlatformType } from '../core/enums';
import { Global } from '../core/global';
import { Server } from './server';

interface Answers<Result> {
  success: (result: Result) => void;
  fail: (reason: unknown, code?: unknown) => void;
}
interface Profile {
  nickName?: string;
  avatar?: string;
  uid?: string;
  openid?: string;
}
/** Login functions of the quick-game hosts of OPPO and vivo. */
interface QuickGameHost {
  setEnableDebug(options: { enableDebug: boolean } & Answers<unknown>): void;
  login(options: Answers<{ data: Profile }>): void;
  getSystemInfoSync(): { platformVersionCode: number };
  authorize(options: { type: 'token' } & Answers<{ accessToken: string }>): void;
  getProfile(options: { token: string } & Answers<Profile>): void;
  showToast(options: { message: string }): void;
}

/** First version of the vivo host that has accounts. */
const firstVersionWithAccounts = 1053;

/** Logs in on OPPO and vivo, before anything loads. Other hosts log in later. Rejects if the host refuses. */
export async function logInToHost(): Promise<void> {
  const { platformType, platformInst } = Global.ins;
  const host = platformInst as QuickGameHost;
  if (platformType === EnumPlatformType.OPPO) await logInToOppo(host);
  else if (platformType === EnumPlatformType.VIVO) await logInToVivo(host);
}

async function logInToOppo(host: QuickGameHost): Promise<void> {
  await answerOf<unknown>((answers) => host.setEnableDebug({ enableDebug: false, ...answers }));
  const { data } = await answerOf<{ data: Profile }>((answers) => host.login(answers));
  takeOver(data, data.uid);
}

async function logInToVivo(host: QuickGameHost): Promise<void> {
  if (host.getSystemInfoSync().platformVersionCode < firstVersionWithAccounts) return;
  const told = (words: string) => (code: unknown) => host.showToast({ message: words + code });
  const { accessToken } = await answerOf<{ accessToken: string }>(
    (answers) => host.authorize({ type: 'token', ...answers }),
    told('handling fail, fail code: '),
  );
  const profile = await answerOf<Profile>((answers) => host.getProfile({ token: accessToken, ...answers }), told('handling fail, code='));
  takeOver(profile, profile.openid);
}

function takeOver({ nickName, avatar }: Profile, id: string | undefined): void {
  Global.ins.User_name = nickName;
  Global.ins.User_head = avatar;
  Server.curOpenId = id;
}

function answerOf<Result>(ask: (answers: Answers<Result>) => void, failed?: (code: unknown) => void): Promise<Result> {
  return new Promise((success, reject) => {
    const fail = (reason: unknown, code?: unknown): void => {
      MDebug.error('the host refused the login', reason, code);
      failed?.(code);
      reject(new Error('the host refused the login'));
    };
    ask({ success, fail });
  });
}
