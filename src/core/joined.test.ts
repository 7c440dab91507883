import { expect, it } from 'vitest';
import { joined } from './joined';

class Purse {
  gold = 2;
  #spent = 0;

  get isEmpty(): boolean {
    return this.gold === 0;
  }

  spend(): number {
    this.gold -= 1;
    this.#spent += 1;
    return this.#spent;
  }
}

class Thief {
  private readonly gold = 'hidden';

  whisper(): string {
    return this.gold;
  }
}

it('combines the members of several parts, which keep their own state', () => {
  const purse = new Purse();
  const face = joined(purse, { greet: () => 'good day' });
  face.gold = 1;
  const { spend, greet } = face;
  expect([spend(), greet(), face.gold, purse.gold, face.isEmpty]).toEqual([1, 'good day', 0, 0, true]);
});

it('does not compile if a member of one part hides that of another', () => {
  // @ts-expect-error
  joined(new Purse(), new Thief());
  // @ts-expect-error
  joined(new Purse(), { gold: 3 });
});
