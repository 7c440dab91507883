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

it('gives parts one face, and each keeps what is its own', () => {
  const purse = new Purse();
  const face = joined(purse, { greet: () => 'good day' });
  face.gold = 1;
  const { spend, greet } = face;
  expect([spend(), greet(), face.gold, purse.gold, face.isEmpty]).toEqual([1, 'good day', 0, 0, true]);
});

it('is not compiled where one part hides what another shows', () => {
  // @ts-expect-error
  joined(new Purse(), new Thief());
  // @ts-expect-error
  joined(new Purse(), { gold: 3 });
});
