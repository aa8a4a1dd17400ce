/*
 * Carries out the client's fetch requests through the host's network. A `NativeRequest` is built
 * around a `NativeResponse`, and `start` fills that response when the host answers. The response's
 * getters and body methods then read from it, so they work only after `start` has resolved.
 */
import { adopt, type HostResponse, host } from '../host';
import { SharedObject } from './sharedObjects';

interface RequestInit {
  method: string;
  headers: [string, string][];
}

class NativeResponse extends SharedObject {
  received?: HostResponse;

  /**
   * Guards every read, so an early one fails with a clear message.
   */
  private get response(): HostResponse {
    if (!this.received) throw new Error('The response has not arrived.');
    return this.received;
  }

  get _rawHeaders() {
    return this.response.headers;
  }

  get status(): number {
    return this.response.status;
  }

  get statusText(): string {
    return this.response.statusText;
  }

  get url(): string {
    return this.response.url;
  }

  get redirected(): boolean {
    return false;
  }

  get bodyUsed(): boolean {
    return false;
  }

  async text(): Promise<string> {
    return this.response.body.toString();
  }

  async arrayBuffer(): Promise<ArrayBufferLike> {
    // The copy gives a buffer of exactly the body's length, whereas a `Buffer` may be a slice of a
    // larger one.
    return new Uint8Array(this.response.body).buffer;
  }
}

class NativeRequest extends SharedObject {
  private cancelRequest = () => {};

  constructor(private readonly response: NativeResponse) {
    super();
  }

  async start(url: string, { method, headers }: RequestInit, body?: Uint8Array): Promise<void> {
    // The executor runs at once, so `cancelRequest` is in place before the request goes out. Until
    // then `cancel` does nothing.
    const canceled = new Promise<never>((_, reject) => {
      this.cancelRequest = () => reject(new Error('The request has been canceled.'));
    });
    const request = adopt(host.network.request(url, { method, headers, body }));
    // Canceling ends the wait, not the host's request. An answer that comes afterwards is ignored,
    // and `received` stays unset.
    this.response.received = await Promise.race([request, canceled]);
  }

  cancel(): void {
    this.cancelRequest();
  }
}

export const requests = { NativeRequest, NativeResponse };
