import '../engine/node';
import { expect, it, vi } from 'vitest';
import { loader } from '../engine/loader';
import { ConfigBase, res_assign, subResUrls } from './config_base';

const errors = vi.spyOn(console, 'error').mockImplementation(() => {});
vi.spyOn(console, 'warn').mockImplementation(() => {});

type Rows = Readonly<Record<number, { id: number }>>;

class Things extends ConfigBase {
  static get ins() {
    return this.instance();
  }
  @res_assign('config/thing') declare readonly rows: Rows;
  @res_assign('config/lost') declare readonly lost: Rows;
  order: number[] = [];

  _init_(): void {
    for (const key in this.rows) this.order.push(Number(key));
  }
}

class Others extends ConfigBase {
  static get ins() {
    return this.instance();
  }
  @res_assign('config/thing') declare readonly rows: Rows;
  @res_assign('config/lost') declare readonly lost: Rows;

  _init_(): void {
    this.lost[1]!.id;
  }
}

it('loads each table once for all classes, and leaves tables empty that fail to load', async () => {
  expect(subResUrls).toEqual(['res/config/thing.json', 'res/config/lost.json']);
  const json = vi.fn(async (path: string) => {
    if (path.includes('lost')) throw new Error('404');
    return JSON.parse('{"10":{"id":10},"9":{"id":9},"100":{"id":100}}');
  });
  loader.files = { ...loader.files, json };
  expect(await loader.load(subResUrls)).toBe(false);

  expect(Things.ins).toBe(Things.ins);
  expect(Things.ins.order).toEqual([9, 10, 100]);
  expect(Things.ins.lost[1]).toBeUndefined();
  expect(Others.ins.rows).toBe(Things.ins.rows);
  expect(json).toHaveBeenCalledTimes(2);
  expect(errors.mock.calls.join('\n')).toMatch(/lost.json did not load, so Things(.|\n)*Others could not read/);
});
