import { MDebug } from '../core/debug';
import { request } from '../engine/http';

/** Outcome of a request: the reply, or the reason why there is none. The server's own status is inside `data`. */
export type Answer =
  | { readonly code: 1; readonly data: unknown; readonly errorCode?: undefined }
  | { readonly code?: undefined; readonly data?: undefined; readonly errorCode: -1 | -2 | -3; readonly msg: number | string };

const patience = 8000;

/** Requests to the game's servers. */
export class HttpWWW {
  /**
   * Sends a request and never rejects. `errorCode` is -1 for a bad status or an unreadable reply, -2 without a connection, -3 without a
   * reply in time. `headers` has names and values in turn.
   */
  static async Send(
    url: string,
    data: string | object = '',
    method: 'GET' | 'POST' = 'GET',
    headers: readonly string[] = [],
  ): Promise<Answer> {
    const named: Record<string, string> = {};
    for (let i = 0; i + 1 < headers.length; i += 2) named[headers[i]!] = headers[i + 1]!;
    const body = typeof data === 'string' ? data : JSON.stringify(data);
    const reply = await request(url, { method, headers: { ...named, 'Content-Type': 'application/json' }, body, timeout: patience });
    // Logs no queries and no bodies, because they contain login codes and whole saves.
    if (import.meta.env?.DEV) MDebug.log(`${method} ${url.replace(/\?.*/, '')}: ${reply.status || reply.outcome}`);
    if (reply.outcome === 'network') return { errorCode: -2, msg: `onerror:${url}` };
    if (reply.outcome === 'timeout') return { errorCode: -3, msg: `ontimeout:${url}` };
    if (reply.outcome === 'status') return { errorCode: -1, msg: reply.status };
    if (!reply.text) return { code: 1, data: null };
    try {
      return { code: 1, data: JSON.parse(reply.text) };
    } catch {
      return { errorCode: -1, msg: reply.status };
    }
  }
}

/** Returns the query part of an address, without undefined values. */
export function queryOf(values: Readonly<Record<string, string | number | undefined>>): string {
  const pairs = Object.entries(values).filter(([, value]) => value !== undefined);
  return `?${pairs.map(([name, value]) => `${name}=${encodeURIComponent(value!)}`).join('&')}`;
}
