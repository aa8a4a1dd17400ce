/*
 * Gives a client its surroundings on one phone: timers, SQL databases and a network, built on
 * Node's own. Work that comes back to the client from a timer, microtask or socket passes through
 * `run`, which drops it after `stop` and turns a thrown error into an entry of `errors` and a call
 * of `onThrown`. A phone is made with `create`, because the SQL engine loads asynchronously.
 */
import initSqlJs, { type Database, type SqlJsStatic } from 'sql.js';
import { hostBytes } from './hostBytes';
import type { ScreenSide } from './NativeSide';
import type { DeviceSettings, Host, Timer } from './native/host';
import { type NativeFunctions, readNativeFunctions } from './nativeFunctions';
import { PhoneNetwork } from './PhoneNetwork';

let functions: NativeFunctions | undefined;

/** What a phone has outside the client's context: time, databases and the network. Keeps what the client reports. */
export class PhoneHost implements Host {
  readonly errors: string[] = [];
  readonly systemCalls: string[] = [];
  readonly missing = new Set<string>();
  readonly databases = new Map<string, Database>();
  lastChange = Date.now();
  /** Tells the client of an error that it did not catch. */
  onThrown: (error: unknown) => void = () => {};

  screen!: ScreenSide;
  readonly functions: NativeFunctions;
  readonly network: PhoneNetwork;
  readonly bytes = hostBytes;

  private readonly timers = new Set<Timer>();
  private isStopped = false;

  private constructor(
    readonly device: DeviceSettings,
    /** See `Host`. */
    readonly modules: Record<string, object>,
    origin: string,
    private readonly sql: SqlJsStatic,
  ) {
    // Kept at module level, so later phones reuse what the first one read.
    functions ??= readNativeFunctions();
    this.functions = functions;
    // `run` and `noteChange` are arrow functions in fields, set before this body runs, so they can
    // be handed over without binding.
    this.network = new PhoneNetwork(origin, this.run, this.noteChange);
  }

  /** `origin`: the local service's address. */
  static async create(
    device: DeviceSettings,
    modules: Record<string, object>,
    origin: string,
  ): Promise<PhoneHost> {
    return new PhoneHost(device, modules, origin, await initSqlJs());
  }

  stop(): void {
    // Comes first, so that callbacks caused by the closing below are dropped by `run`.
    this.isStopped = true;
    for (const timer of this.timers) clearTimeout(timer);
    this.network.stop();
    for (const database of this.databases.values()) database.close();
  }

  now = () => performance.now();

  later = (work: () => void, ms?: number): Timer => {
    const timer = setTimeout(() => {
      // Removed before the work runs, so the set holds one-off timers only while they are pending.
      this.timers.delete(timer);
      this.run(work);
    }, ms);
    return this.keep(timer);
  };

  repeat = (work: () => void, ms?: number): Timer => this.keep(setInterval(() => this.run(work), ms));

  cancel = (timer?: Timer): void => {
    if (!timer) return;
    // In Node this ends an interval too, so timers of `later` and `repeat` both end here.
    clearTimeout(timer);
    this.timers.delete(timer);
  };

  queueMicrotask = (work: () => void): void => queueMicrotask(() => this.run(work));

  private keep(timer: Timer): Timer {
    // A timer asked for after `stop` is cleared at once, but the caller still gets it and can
    // cancel it as usual.
    if (this.isStopped) clearTimeout(timer);
    else this.timers.add(timer);
    return timer;
  }

  private run = (work: () => void): void => {
    if (this.isStopped) return;
    try {
      work();
    } catch (error) {
      this.reportThrown('Thrown', error);
      this.onThrown(error);
    }
  };

  noteChange = (): void => {
    this.lastChange = Date.now();
  };

  reportError = (text: string): void => void this.errors.push(text);
  reportMissing = (name: string): void => void this.missing.add(name);
  noteSystemCall = (text: string): void => void this.systemCalls.push(text);

  reportThrown(kind: string, error: unknown): void {
    // Code can throw anything: a thrown string 'x' has no stack and gives "Thrown: x".
    this.reportError(`${kind}: ${(error as Error | undefined)?.stack ?? String(error)}`);
  }

  openDatabase = (path: string): Database => {
    // Opening a path again gives the same in-memory database, so its rows last until `stop`.
    const database = this.databases.get(path) ?? new this.sql.Database();
    this.databases.set(path, database);
    return database;
  };
}
