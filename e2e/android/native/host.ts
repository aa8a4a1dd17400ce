import type { Database } from 'sql.js';
import type { ScreenSide, ScreenSize } from '../NativeSide';
import type { NativeFunctions } from '../nativeFunctions';

export type Timer = ReturnType<typeof setTimeout>;

export interface FormPart {
  name: string;
  value: string | Uint8Array;
  /** Makes the part a file. */
  fileName?: string;
}

export interface RequestOptions {
  method: string;
  headers: readonly (readonly [string, string])[];
  body?: string | Uint8Array | readonly FormPart[];
}

export interface HostResponse {
  url: string;
  status: number;
  statusText: string;
  headers: readonly (readonly [string, string])[];
  body: Buffer;
}

export interface SocketListener {
  opened(protocol: string): void;
  /** A text, or base64. */
  received(message: string, isBinary: boolean): void;
  failed(message: string): void;
  closed(code: number, reason: string): void;
}

export interface HostSocket {
  /** `data`: a text, or base64. */
  send(data: string, isBinary: boolean): void;
  close(): void;
}

export interface HostNetwork {
  request(url: string, options: RequestOptions): Promise<HostResponse>;
  openSocket(url: string, protocols: readonly string[], listener: SocketListener): HostSocket;
}

export interface HostBytes {
  atob(text: string): string;
  btoa(text: string): string;
  encodeText(text: string): Uint8Array;
  decodeText(bytes: Uint8Array): string;
  toBase64(bytes: Uint8Array): string;
  fromBase64(text: string): Uint8Array;
  md5(bytes: Uint8Array): string;
}

export interface DeviceSettings {
  size: ScreenSize;
  /** The system's text size. */
  textScale: number;
  /** The API level, such as 28 for Android 9. */
  apiLevel: number;
}

/** What the imitated native side needs of the process that runs the phone. */
export interface Host {
  readonly device: DeviceSettings;
  readonly functions: NativeFunctions;
  readonly screen: ScreenSide;
  readonly network: HostNetwork;
  readonly bytes: HostBytes;
  /** Native modules that run outside the client's context, since tests control their devices. */
  readonly modules: Record<string, object>;

  now(): number;
  /** Errors that `work` throws are reported. Nothing runs after the phone has stopped. */
  later(work: () => void, ms?: number): Timer;
  repeat(work: () => void, ms?: number): Timer;
  cancel(timer?: Timer): void;
  queueMicrotask(work: () => void): void;

  openDatabase(path: string): Database;

  /** The client has rendered something, or an animation has changed a view. */
  noteChange(): void;
  reportError(text: string): void;
  /** The client has called a native function that does nothing here. */
  reportMissing(name: string): void;
  /** The client has asked the system for something that leaves the app, such as opening an address. */
  noteSystemCall(text: string): void;
}

const scope = globalThis as { host?: Host };

export const host = scope.host!;

// The client must not see it.
delete scope.host;

/** Turns a promise of the host into one of the client's context, with an instance of the client's `Error`. */
export async function adopt<Value>(promise: Promise<Value>): Promise<Value> {
  try {
    return await promise;
  } catch (thrown) {
    const { message, code } = thrown as { message?: string; code?: string };
    throw Object.assign(new Error(message ?? String(thrown)), code === undefined ? {} : { code });
  }
}
