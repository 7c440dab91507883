import '../engine/node';
import { beforeEach, expect, it, vi } from 'vitest';
import { Server } from '../boot/server';
import { subResUrls } from '../core/config_base';
import { loader } from '../engine/loader';
import { CommonManager, UserManager } from '../items';
import { begin } from '../items/fixture';
import { MailManager } from '.';

for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
await loader.load(subResUrls);
const { ins: box } = MailManager;
const server = vi.spyOn(Server, 'getUserEmail');
const list = async (): Promise<unknown> => (await box.getMail())?.map(({ id, state }) => `${id}:${state}`);

const season = (id: string, state: 0 | 1): void => {
  const user = UserManager.ins;
  user.addLocalEmailTime(id);
  user.setLocalEmailInfo(id, { id, reward: '2:5', startTime: 1, icon: 'itemIcon_2' });
  user.setLocalMailTextInfo(id, 'lang_bpassEmailMsg1', ['12', 'bpass_1'], 'bpass_1');
  user.setLocalEmail(id, state);
};

beforeEach(() => {
  begin();
  server.mockResolvedValue([{ id: 7, title: 'Hello', msg: '<b>{0}</b>', reward: '2:10,1:50', startTime: 5, icon: '../../secret' }]);
});

it('pays a mail once, even if it is confirmed twice or listed again by the server', async () => {
  const [mail] = (await box.getMail())!;
  const gems = CommonManager.ins.diamond;
  expect([box.confirm(mail!), box.confirm(mail!), CommonManager.ins.diamond - gems]).toEqual([true, false, 10]);
  expect([await list(), box.checkRed()]).toEqual([['7:1'], false]);
});

it('lists new mails first, and keeps their states while the server does not answer', async () => {
  season('10000100', 1);
  season('10000200', 0);
  expect(await list()).toEqual(['7:0', '10000200:0', '10000100:1']);
  server.mockResolvedValue(null);
  expect([await list(), Object.keys(UserManager.ins.getUserEmail())]).toEqual([['10000200:0', '10000100:1'], ['7']]);
  server.mockResolvedValue([]);
  await list();
  expect(UserManager.ins.getUserEmail()).toEqual({});
});

it('shows HTML as plain text, shortens long titles and skips invalid mails', async () => {
  const long = { id: 2, title: 'long '.repeat(999) };
  server.mockResolvedValue([
    null,
    'x',
    { id: 1, title: { a: 1 }, msg: '<img src=x>', icon: 'itemIcon_999999999', reward: 5 },
    { id: '' },
    long,
  ]);
  const mails = (await box.getMail())!;
  expect(mails.map(({ id, title, msg }) => [id, title, msg])).toEqual([
    ['1', '', '<img src=x>'],
    ['2', 'long '.repeat(20), ''],
  ]);
  expect(mails[0]!.icon).toMatch(/mail\/0\.png$/);
});
