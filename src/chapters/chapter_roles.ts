import type { ChapterTaskRow } from '../core/tables/chapter_config';

type Change = Pick<ChapterTaskRow, 'addrole' | 'deleterole'>;

/** Keeps the characters who live in the house now, and all who have ever lived there. */
export class ChapterRoles {
  readonly present: string[] = [];
  readonly met: string[] = [];

  /** Repeats the changes that these tasks have made, in this order. */
  begin(tasks: readonly Change[]): void {
    this.present.length = 0;
    this.met.length = 0;
    for (const task of tasks) this.follow(task);
  }

  follow({ addrole = [], deleterole = [] }: Change): void {
    for (const role of addrole) this.add(role);
    for (const role of deleterole) this.remove(role);
  }

  add(role: string): void {
    for (const list of [this.present, this.met]) if (!list.includes(role)) list.push(role);
  }

  remove(role: string): void {
    const place = this.present.indexOf(role);
    if (place >= 0) this.present.splice(place, 1);
  }
}
