import type { TransportSettings } from './KWError';

export interface HttpRequest {
  url: string;
  method: 'GET' | 'POST';
  headers: Record<string, string>;
  body?: string;
  signal?: AbortSignal;
}

export type FailureReason = 'notSent' | 'aborted' | 'status' | 'noResponse';

export class TransportFailure extends Error {
  constructor(
    readonly reason: FailureReason,
    message: string,
    readonly settings: TransportSettings,
  ) {
    super(message);
    this.name = 'TransportFailure';
  }
}

const textOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** Sends one request and gives the text of its answer, or fails with a `TransportFailure`. */
export async function exchange({ url, method, headers, body, signal }: HttpRequest): Promise<string> {
  const settings = { url, method };
  if (!/^https?:\/\//i.test(url)) {
    throw new TransportFailure('notSent', `No server address: ${url}`, settings);
  }
  let response: Response;
  let text: string;
  try {
    response = await fetch(url, { method, headers, body, signal });
    text = await response.text();
  } catch (error) {
    // Platforms name an aborted request differently; the signal is the same everywhere.
    throw new TransportFailure(signal?.aborted ? 'aborted' : 'noResponse', textOf(error), settings);
  }
  if (!response.ok) {
    const { status } = response;
    throw new TransportFailure('status', `HTTP ${status}`, { ...settings, code: status });
  }
  return text;
}

/** The cancellation test of the transport. */
export const isCancel = (error: unknown) => error instanceof TransportFailure && error.reason === 'aborted';
