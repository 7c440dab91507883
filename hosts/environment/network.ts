import { gameHost } from './host_api';
import { HostEventTarget } from './host_event_target';

class Signal extends HostEventTarget {
  aborted = false;
}

/** Replaces the browser's `AbortController`, which cancels slow requests. */
export class HostAbortController {
  readonly signal = new Signal();

  abort(): void {
    this.signal.aborted = true;
    this.signal.dispatch('abort');
  }
}

interface Options {
  method?: string;
  headers?: Record<string, string>;
  body?: string;
  signal?: Signal;
}

/**
 * Replaces the browser's `fetch` for texts on servers. Sound files of the game's own packages are not read: the response contains their
 * address, and the host plays them from there.
 */
export async function hostFetch(url: string, { method = 'GET', headers = {}, body, signal }: Options = {}) {
  if (!/^(https?:)?\/\//.test(url)) return { ok: true, status: 200, arrayBuffer: async () => url };
  return new Promise((resolve, reject) => {
    const task = gameHost.request({
      url,
      method,
      header: headers,
      data: body,
      dataType: 'text',
      success: ({ statusCode, data }) => {
        const text = typeof data === 'string' ? data : JSON.stringify(data);
        resolve({
          status: statusCode,
          ok: statusCode >= 200 && statusCode < 300,
          text: async () => text,
          json: async () => JSON.parse(text),
        });
      },
      fail: reject,
    });
    signal?.addEventListener('abort', () => {
      task?.abort?.();
      reject(new Error('aborted'));
    });
  });
}
