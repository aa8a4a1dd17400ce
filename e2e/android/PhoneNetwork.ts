/*
 * Carries the client's HTTP requests and web sockets to a service on this machine, through Node's
 * `fetch` and the `ws` library. Both first rewrite the address with `toService`. Socket events
 * reach the client through `run`, while a request answers with a promise that stays pending if the
 * phone has stopped by the time it ends.
 */
import WebSocket from 'ws';
import type {
  FormPart,
  HostNetwork,
  HostResponse,
  HostSocket,
  RequestOptions,
  SocketListener,
} from './native/host';

/** The service's address in an Android build without settings. */
const DEFAULT_SERVICE = 'localhost:8080';

type Body = RequestOptions['body'];

const isForm = (body: Body): body is readonly FormPart[] => Array.isArray(body);

function toForm(parts: readonly FormPart[]): FormData {
  const form = new FormData();
  for (const { name, value, fileName } of parts) {
    // A string becomes a plain field. Other values are bytes and need a Blob, since only a file
    // part can have a file name.
    if (typeof value === 'string') form.append(name, value);
    else form.append(name, new Blob([Buffer.from(value)]), fileName);
  }
  return form;
}

function toBody(body: Body) {
  if (body === undefined || typeof body === 'string') return body;
  return isForm(body) ? toForm(body) : Buffer.from(body);
}

/** Connects a phone with the local service. */
export class PhoneNetwork implements HostNetwork {
  openRequests = 0;
  private readonly sockets = new Set<WebSocket>();
  private isStopped = false;

  /** `run` calls functions of the client, and `noteEnd` hears of each response. */
  constructor(
    private readonly origin: string,
    private readonly run: (work: () => void) => void,
    private readonly noteEnd: () => void,
  ) {}

  stop(): void {
    this.isStopped = true;
    // Cuts the connection without the closing handshake, so a silent peer cannot delay the end.
    for (const socket of this.sockets) socket.terminate();
  }

  /** The address at which this machine reaches what the client asks of its service. */
  readonly toService = (url: string): string => url.replace(DEFAULT_SERVICE, new URL(this.origin).host);

  readonly request = async (
    url: string,
    { method, headers, body }: RequestOptions,
  ): Promise<HostResponse> => {
    this.openRequests += 1;
    try {
      const response = await fetch(this.toService(url), {
        method,
        headers: headers.map(([name, value]): [string, string] => [name, value]),
        body: toBody(body),
      });
      const { status, statusText } = response;
      // Read inside the `try`, so a request counts as open until its last byte is here.
      const content = Buffer.from(await response.arrayBuffer());
      // `url` is the address that the client asked for, not the rewritten one.
      return { url, status, statusText, headers: [...response.headers], body: content };
    } finally {
      // Also runs when the request fails, so the count returns to zero and the end is noted either
      // way.
      this.openRequests -= 1;
      this.noteEnd();
      // A client that has stopped gets no response, nor an error.
      if (this.isStopped) await new Promise(() => {});
    }
  };

  readonly openSocket = (url: string, protocols: readonly string[], listener: SocketListener): HostSocket => {
    const socket = new WebSocket(this.toService(url), [...protocols]);
    this.sockets.add(socket);
    socket.on('open', () => this.run(() => listener.opened(socket.protocol)));
    socket.on('message', (data: Buffer, isBinary) => {
      // Messages go to the client as text, so bytes are encoded as base64. `send` below does the
      // reverse.
      const message = data.toString(isBinary ? 'base64' : 'utf8');
      this.run(() => listener.received(message, isBinary));
    });
    socket.on('error', ({ message }) => this.run(() => listener.failed(message)));
    socket.on('close', (code, reason) => {
      // Done outside `run`, so the socket leaves the set even when the phone has stopped and the
      // listener hears nothing.
      this.sockets.delete(socket);
      this.run(() => listener.closed(code, reason.toString()));
    });
    return {
      send: (data, isBinary) => socket.send(isBinary ? Buffer.from(data, 'base64') : data),
      close: () => socket.close(),
    };
  };
}
