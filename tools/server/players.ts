import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import type { Order } from './orders';

export interface Player {
  /** The save as the game sent it, or an empty text. */
  save: string;
  /** Session of the latest login. Only this one may save. */
  session?: string;
  /** Platform accounts that are bound to this player. */
  bound: { facebook?: string; googleplay?: string; apple?: string };
  name?: string;
  /** Whether the account is suspended. Its uploads are refused. */
  flagged?: boolean;
  subscriptions: number[];
  /** Orders by their serial. */
  orders?: Record<string, Order>;
}

/** Data of the server that are kept on the disk. */
interface World {
  token: string;
  tokenEnds: number;
  players: [id: string, player: Player][];
  /** Ids of players by login. A login is a kind of account and its id, joined by ":". */
  logins: [login: string, id: string][];
}

export interface Disk {
  read(): string | undefined;
  /** Replaces the whole content. If that fails, the old content must remain. */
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

/** The players of this server. `keep` must be called after every change, before the server replies. */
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
