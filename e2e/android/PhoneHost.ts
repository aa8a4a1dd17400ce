import { createHash } from 'node:crypto';
import initSqlJs, { type Database, type SqlJsStatic } from 'sql.js';
import WebSocket from 'ws';
import type { ScreenSide, ScreenSize } from './NativeSide';
import type {
  FormPart,
  Host,
  HostResponse,
  HostSocket,
  RequestOptions,
  SocketListener,
  Timer,
} from './native/host';
import { type NativeFunctions, readNativeFunctions } from './nativeFunctions';

/** The service's address in an Android build without settings. */
const DEFAULT_SERVICE = 'localhost:8080';

let functions: NativeFunctions | undefined;

export interface PhoneSettings {
  /** The local service's address. */
  origin: string;
  size: ScreenSize;
  isPad: boolean;
  textScale: number;
  androidVersion: number;
  devices: Record<string, object>;
}

const isForm = (body: RequestOptions['body']): body is readonly FormPart[] => Array.isArray(body);

function toForm(parts: readonly FormPart[]): FormData {
  const form = new FormData();
  for (const { name, value, fileName } of parts) {
    if (typeof value === 'string') form.append(name, value);
    else form.append(name, new Blob([Buffer.from(value)]), fileName);
  }
  return form;
}

function toBody(body: RequestOptions['body']) {
  if (isForm(body)) return toForm(body);
  return typeof body === 'object' ? Buffer.from(body as Uint8Array) : body;
}

/** What a phone has outside the client's JavaScript context: time, files of its databases and the network. */
export class PhoneHost implements Host {
  readonly size: ScreenSize;
  readonly isPad: boolean;
  readonly textScale: number;
  readonly androidVersion: number;
  readonly devices: Record<string, object>;
  readonly functions: NativeFunctions;
  readonly deniedPermissions = new Set<string>();
  screen!: ScreenSide;
  /** Tells the client of an error that it did not catch. */
  onThrown: (error: unknown) => void = () => {};

  readonly errors: string[] = [];
  readonly systemCalls: string[] = [];
  readonly missing = new Set<string>();
  readonly databases = new Map<string, Database>();
  openRequests = 0;
  lastChange = Date.now();

  private readonly timers = new Set<Timer>();
  private readonly sockets = new Set<WebSocket>();
  private isStopped = false;

  private constructor(
    private readonly sql: SqlJsStatic,
    private readonly settings: PhoneSettings,
  ) {
    const { size, isPad, textScale, androidVersion, devices } = settings;
    this.size = size;
    this.isPad = isPad;
    this.textScale = textScale;
    this.androidVersion = androidVersion;
    this.devices = devices;
    functions ??= readNativeFunctions();
    this.functions = functions;
  }

  static async create(settings: PhoneSettings): Promise<PhoneHost> {
    return new PhoneHost(await initSqlJs(), settings);
  }

  stop(): void {
    this.isStopped = true;
    for (const timer of this.timers) clearTimeout(timer);
    for (const socket of this.sockets) socket.terminate();
    for (const database of this.databases.values()) database.close();
  }

  readonly now = () => performance.now();

  readonly later = (work: () => void, ms?: number): Timer => {
    const timer = setTimeout(() => {
      this.timers.delete(timer);
      this.run(work);
    }, ms);
    return this.keep(timer);
  };

  readonly repeat = (work: () => void, ms?: number): Timer =>
    this.keep(setInterval(() => this.run(work), ms));

  readonly cancel = (timer?: Timer): void => {
    if (!timer) return;
    clearTimeout(timer);
    this.timers.delete(timer);
  };

  readonly queueMicrotask = (work: () => void): void => queueMicrotask(() => this.run(work));

  private keep(timer: Timer): Timer {
    if (this.isStopped) clearTimeout(timer);
    else this.timers.add(timer);
    return timer;
  }

  private run(work: () => void): void {
    if (this.isStopped) return;
    try {
      work();
    } catch (error) {
      this.reportThrown('Thrown', error);
      this.onThrown(error);
    }
  }

  readonly noteChange = (): void => {
    this.lastChange = Date.now();
  };

  readonly reportError = (text: string): void => void this.errors.push(text);
  readonly reportMissing = (name: string): void => void this.missing.add(name);
  readonly noteSystemCall = (text: string): void => void this.systemCalls.push(text);

  reportThrown(kind: string, error: unknown): void {
    this.reportError(`${kind}: ${(error as Error | undefined)?.stack ?? String(error)}`);
  }

  /** The address at which this machine reaches what the client asks of its service. */
  readonly toService = (url: string): string =>
    url.replace(DEFAULT_SERVICE, new URL(this.settings.origin).host);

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
      const content = Buffer.from(await response.arrayBuffer());
      const { status, statusText } = response;
      return { url, status, statusText, headers: [...response.headers], body: content };
    } finally {
      this.openRequests -= 1;
      this.noteChange();
      // A client that has stopped gets no response, nor an error.
      if (this.isStopped) await new Promise(() => {});
    }
  };

  readonly openSocket = (url: string, protocols: readonly string[], listener: SocketListener): HostSocket => {
    const socket = new WebSocket(this.toService(url), [...protocols]);
    this.sockets.add(socket);
    const guard =
      <Given extends unknown[]>(work: (...given: Given) => void) =>
      (...given: Given) =>
        this.run(() => work(...given));
    socket.on(
      'open',
      guard(() => listener.opened(socket.protocol)),
    );
    socket.on(
      'message',
      guard((data: Buffer, isBinary: boolean) =>
        listener.received(data.toString(isBinary ? 'base64' : 'utf8'), isBinary),
      ),
    );
    socket.on(
      'error',
      guard((error: Error) => listener.failed(error.message)),
    );
    socket.on(
      'close',
      guard((code: number, reason: Buffer) => {
        this.sockets.delete(socket);
        listener.closed(code, reason.toString());
      }),
    );
    return {
      send: (data, isBinary) => socket.send(isBinary ? Buffer.from(data, 'base64') : data),
      close: () => socket.close(),
    };
  };

  readonly openDatabase = (path: string): Database => {
    const database = this.databases.get(path) ?? new this.sql.Database();
    this.databases.set(path, database);
    return database;
  };

  readonly atob = (text: string) => atob(text);
  readonly btoa = (text: string) => btoa(text);
  readonly encodeText = (text: string): Uint8Array => Buffer.from(text);
  readonly decodeText = (bytes: Uint8Array) => Buffer.from(bytes).toString();
  readonly toBase64 = (bytes: Uint8Array) => Buffer.from(bytes).toString('base64');
  readonly fromBase64 = (text: string): Uint8Array => Buffer.from(text, 'base64');
  readonly md5 = (bytes: Uint8Array) => createHash('md5').update(bytes).digest('hex');
}
