export interface RequestOptions {
  method?: string;
  headers?: Record<string, string>;
  body?: string;
  /** Milliseconds until the answer, its text included, counts as missing. */
  timeout?: number;
}

export interface Reply {
  /** An answer with a status from 200 to 399; any other status; no answer; none in time. */
  outcome: 'ok' | 'status' | 'network' | 'timeout';
  /** 0 without an answer. */
  status: number;
  text: string;
}

/** Asks a server. Every outcome is an answer; nothing is thrown. */
export async function request(url: string, options: RequestOptions = {}): Promise<Reply> {
  const { method = 'GET', headers, body, timeout = 8000 } = options;
  const patience = new AbortController();
  const timer = setTimeout(() => patience.abort(), timeout);
  try {
    const sent = method === 'GET' || method === 'HEAD' ? undefined : body;
    const response = await fetch(url, { method, headers, body: sent, signal: patience.signal });
    const text = await response.text();
    const good = response.status >= 200 && response.status <= 399;
    return { outcome: good ? 'ok' : 'status', status: response.status, text };
  } catch {
    return { outcome: patience.signal.aborted ? 'timeout' : 'network', status: 0, text: '' };
  } finally {
    clearTimeout(timer);
  }
}
