export interface RequestOptions {
  method?: string;
  headers?: Record<string, string>;
  body?: string;
  /** Milliseconds within which the complete reply must arrive; 8000 by default. */
  timeout?: number;
}

export interface Reply {
  /** 'ok': status 200 to 399; 'status': any other status; 'network': no reply; 'timeout': no complete reply in time. */
  outcome: 'ok' | 'status' | 'network' | 'timeout';
  /** HTTP status, or 0 without a complete reply. */
  status: number;
  text: string;
}

/** Sends a request. Never throws: failures are reported in `outcome`. */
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
