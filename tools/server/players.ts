import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import type { Order } from './orders';

export interface Player {
  /** As the game sent it; empty for who has none yet. */
  save: string;
  /** The login that may save. */
  session?: string;
  /** Accounts of platforms that lead to this player. */
  bound: { facebook?: string; googleplay?: string; apple?: string };
  name?: string;
  /** Uploads are answered with a suspension. */
  flagged?: boolean;
  subscriptions: number[];
  /** By serial. */
  orders?: Record<string, Order>;
}

/** What lasts when the server ends. */
interface World {
  token: string;
  tokenEnds: number;
  players: [id: string, player: Player][];
  /** Kind and id of a login, and the player behind it. */
  logins: [login: string, id: string][];
}

export interface Disk {
  read(): string | undefined;
  /** Either all of it is there afterwards, or what was there before. */
  write(text: string): void;
}

export function fileDisk(path: string): Disk {
  return {
    read() {
      try {
        return readFileSync(path, 'utf8');
      } catch (error) {
        if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
        throw error;
      }
    },
    write(text) {
      mkdirSync(dirname(path), { recursive: true });
      writeFileSync(`${path}.new`, text, { mode: 0o600 });
      renameSync(`${path}.new`, path);
    },
  };
}

/** Who plays on this server. Every change is on the disk before anybody hears of it. */
export class Players {
  token: string;
  tokenEnds: number;
  readonly byId: Map<string, Player>;
  readonly logins: Map<string, string>;

  constructor(private readonly disk: Disk) {
    const text = disk.read();
    const world = text ? (JSON.parse(text) as World) : { token: '', tokenEnds: 0, players: [], logins: [] };
    this.token = world.token;
    this.tokenEnds = world.tokenEnds;
    this.byId = new Map(world.players);
    this.logins = new Map(world.logins);
  }

  get(id: string): Player {
    let player = this.byId.get(id);
    if (!player) {
      player = { save: '', bound: {}, subscriptions: [] };
      this.byId.set(id, player);
    }
    return player;
  }

  delete(id: string): void {
    this.byId.delete(id);
    for (const [login, player] of this.logins) if (player === id) this.logins.delete(login);
  }

  keep(): void {
    const { token, tokenEnds } = this;
    const world: World = { token, tokenEnds, players: [...this.byId], logins: [...this.logins] };
    this.disk.write(JSON.stringify(world));
  }
}
