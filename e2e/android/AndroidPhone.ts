import { readFile } from 'node:fs/promises';
import path from 'node:path';
import { createContext, runInContext } from 'node:vm';
import initSqlJs from 'sql.js';

/** The interface of `device.js`. */
interface Device {
  open(): void;
  texts(): string[];
  press(text: string): boolean;
  type(placeholder: string, text: string): boolean;
  log(): string;
}

/** The default service URL of an Android build. */
const SERVICE = 'http://localhost:8080';
const PATIENCE = 15_000;
const LOG_END = 5000;

/** Runs the Android bundle against a fake native side. Nothing is displayed. */
export class AndroidPhone {
  /** Errors reported by React Native. */
  readonly errors: string[] = [];
  private readonly timers = new Set<NodeJS.Timeout>();
  private isStopped = false;
  private device!: Device;

  /** `bundle`: the bundle's file. */
  static async start(bundle: string, service: string): Promise<AndroidPhone> {
    const phone = new AndroidPhone();
    const context = createContext({});
    const device = await readFile(path.join(__dirname, 'device.js'), 'utf8');
    phone.device = runInContext(device.replace(/;\s*$/, ''), context)(await phone.host(service));
    runInContext(await readFile(bundle, 'utf8'), context, { filename: 'client.js' });
    phone.device.open();
    return phone;
  }

  /** Host functions for what `device.js` cannot do inside the client's context. */
  private async host(service: string) {
    const sql = await initSqlJs();
    const databases = new Map<string, InstanceType<typeof sql.Database>>();
    const keep = (timer: NodeJS.Timeout) => {
      this.timers.add(timer);
      if (this.isStopped) clearTimeout(timer);
      return timer;
    };
    const later = (work: () => void, delay?: number) => keep(setTimeout(work, delay));
    return {
      later,
      errors: this.errors,
      queueMicrotask,
      now: () => performance.now(),
      globals: {
        TextEncoder,
        performance: { now: () => performance.now() },
        queueMicrotask,
        setTimeout: later,
        setInterval: (work: () => void, delay: number) => keep(setInterval(work, delay)),
        setImmediate: later,
        clearTimeout,
        clearInterval,
        clearImmediate: clearTimeout,
        requestAnimationFrame: (work: (now: number) => void) => later(() => work(performance.now()), 16),
        cancelAnimationFrame: clearTimeout,
      },
      openDatabase(name: string) {
        const database = databases.get(name) ?? new sql.Database();
        databases.set(name, database);
        return database;
      },
      async request(url: string, method: string, headers: [string, string][], body?: Uint8Array) {
        const address = url.replace(SERVICE, service);
        const response = await fetch(address, { method, headers, body: body && Buffer.from(body) });
        return { status: response.status, text: await response.text() };
      },
    };
  }

  stop(): void {
    this.isStopped = true;
    for (const timer of this.timers) clearTimeout(timer);
  }

  async waitFor(...texts: string[]): Promise<void> {
    await this.until(`see ${texts}`, () => texts.every((text) => this.device.texts().includes(text)));
  }

  async press(text: string): Promise<void> {
    await this.until(`press "${text}"`, () => this.device.press(text));
  }

  async type(placeholder: string, text: string): Promise<void> {
    await this.until(`type into "${placeholder}"`, () => this.device.type(placeholder, text));
  }

  private async until(aim: string, isDone: () => boolean): Promise<void> {
    const end = Date.now() + PATIENCE;
    while (!isDone()) {
      if (Date.now() > end) {
        throw new Error(
          `Can't ${aim}. Shown: ${this.device.texts().join(' | ')}\n${this.device.log().slice(-LOG_END)}`,
        );
      }
      await new Promise((resolve) => setTimeout(resolve, 50));
    }
  }
}
