/*
 * Runs one HTTP call and turns its failures into a single error type that carries a reason.
 * `transmit` checks the address, has `prepare` build the call, then runs it under the time limit
 * and hands back the body text. `exchange` performs such a call with fetch. Building and running
 * fail separately, so a caller can tell a request that never left from one that may have reached
 * the service.
 */
import type { createAbortSignal } from './abortSignal';
import type { TransportSettings } from './KWError';

export type TimeLimit = ReturnType<typeof createAbortSignal>;

export interface HttpRequest {
  url: string;
  method: 'GET' | 'POST';
  headers: Record<string, string>;
  body?: string;
}

export interface HttpAnswer {
  status: number;
  text: string;
}

export class TransportFailure extends Error {
  constructor(
    readonly reason: 'notSent' | 'aborted' | 'status' | 'noAnswer',
    message: string,
    readonly settings: TransportSettings,
  ) {
    super(message);
    this.name = 'TransportFailure';
  }
}

export const isFullUrl = (url: string) => /^https?:\/\//i.test(url);

/**
 * The signal also covers reading the body, so an abort after the headers have arrived still
 * rejects.
 */
export async function exchange({ url, ...request }: HttpRequest, signal?: AbortSignal): Promise<HttpAnswer> {
  const response = await fetch(url, { ...request, signal });
  return { status: response.status, text: await response.text() };
}

const textOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** Returns the body of a successful response. Any other outcome throws a `TransportFailure`. */
export async function transmit(
  url: string,
  settings: TransportSettings,
  prepare: (url: string) => (limit?: TimeLimit) => Promise<HttpAnswer>,
  limit?: TimeLimit,
): Promise<string> {
  const failed = (reason: TransportFailure['reason'], error: unknown) =>
    new TransportFailure(reason, textOf(error), settings);
  let send: ReturnType<typeof prepare>;
  try {
    if (!isFullUrl(url)) throw new Error(`No server address: ${settings.url}`);
    send = prepare(url);
  } catch (error) {
    throw failed('notSent', error);
  }
  let answer: HttpAnswer;
  try {
    answer = await send(limit);
  } catch (error) {
    // Abort errors differ between platforms, so check the signal instead.
    throw failed(limit?.signal.aborted ? 'aborted' : 'noAnswer', error);
  }
  const { status, text } = answer;
  if (status < 200 || status >= 300) {
    // An HTTP error such as 404 arrives as an answer, not as a rejection. The status goes into a
    // copy of the settings, which leaves the caller's object unchanged.
    throw new TransportFailure('status', `HTTP ${status}`, { ...settings, code: status });
  }
  return text;
}
