import { setTimeout as pause } from 'node:timers/promises';
import { runInContext } from 'node:vm';
import type { Browser } from 'playwright-core';
import type { TestService } from '../../local-server/testing';
import type { Destination } from '../ClientPage';
import { shotFile } from '../shotFile';
import { type ClientContext, createClientContext } from './clientContext';
import { clientScript } from './clientScripts';
import { bluetoothClassic } from './hardware/bluetoothClassic';
import { PhoneHost } from './PhoneHost';
import { Screen } from './screen/Screen';
import { type StoredValueOptions, storeValues } from './storedValues';

const PHONE = { width: 360, height: 640 };
const PAD = { width: 1280, height: 800 };
const ANDROID_14 = 34;

const QUIET_MS = 250;
const LONGEST_WAIT_MS = 10_000;
const LONGEST_START_MS = 20_000;
const POLL_MS = 30;
/** More than a page has open at the same time. */
const MOST_DIALOGS = 5;

const CALLBACK = '[callback]';

export interface PhoneOptions extends StoredValueOptions {
  pad?: boolean;
  /** The system's text size, 1 by default. */
  textScale?: number;
  /** The API level, such as 28 for Android 9. 34 by default. */
  version?: number;
}

interface Navigator {
  knows(route: string): boolean;
  navigate(route: string, params?: unknown): void;
}

/** Runs the Android client in front of an imitated native side and screen. Bluetooth devices are those of the simulator. */
export class AndroidPhone {
  private constructor(
    private readonly host: PhoneHost,
    private readonly client: ClientContext,
    private readonly screen: Screen,
    private readonly endings: (() => void)[],
  ) {}

  static async start(service: TestService, options: PhoneOptions = {}): Promise<AndroidPhone> {
    const { pad = false, textScale = 1, version = ANDROID_14 } = options;
    const script = await clientScript();
    const size = pad ? PAD : PHONE;
    const bluetooth = bluetoothClassic((event, body) => client.native.emit(event, body));
    const host = await PhoneHost.create(
      { size, textScale, apiLevel: version },
      { RNBluetoothClassic: bluetooth.module },
      service.origin,
    );
    storeValues(host.openDatabase, service, options);
    const client = createClientContext(host);
    const screen = await Screen.create(client.native, size, { textScale, settle: (ms) => phone.settle(ms) });
    host.screen = screen;
    const endings = [bluetooth.disconnect, client.release, () => screen.stop(), () => host.stop()];
    const phone = new AndroidPhone(host, client, screen, endings);
    try {
      script.runInContext(client.context);
      client.native.open();
      await phone.settle(undefined, LONGEST_START_MS);
    } catch (error) {
      phone.stop();
      throw error;
    }
    return phone;
  }

  stop(): void {
    for (const end of this.endings.splice(0)) end();
  }

  /** Errors that the client reported or did not catch, and rejected promises that it did not handle. */
  get errors(): string[] {
    return this.host.errors;
  }

  /** What the client has asked of the system, such as "open https://…" or "share …". */
  get systemCalls(): string[] {
    return this.host.systemCalls;
  }

  /**
   * The native functions that were called since the last time and are not imitated. One that is not on phones either
   * begins with "No phone has".
   */
  takeMissing(): string[] {
    const missing = [...this.host.missing];
    this.host.missing.clear();
    return missing;
  }

  /** The contents of the client's log files. The last second may be missing. */
  log(): string {
    return this.client.native.log();
  }

  /** Waits until the client has got all responses and has rendered nothing for `quietMs`. */
  async settle(quietMs = QUIET_MS, mostMs = LONGEST_WAIT_MS): Promise<void> {
    const start = Date.now();
    const isBusy = () =>
      this.host.network.openRequests > 0 || Date.now() - Math.max(this.host.lastChange, start) < quietMs;
    while (isBusy() && Date.now() - start < mostMs) await pause(POLL_MS);
  }

  /** Opens a route. Functions among the parameters become empty functions. */
  async navigate(destination: Destination): Promise<void> {
    await this.open(destination);
    await this.settle();
  }

  private async open({ route, params }: Destination): Promise<void> {
    const end = Date.now() + LONGEST_START_MS;
    while (!this.navigator?.knows(route)) {
      if (Date.now() > end) throw new Error(`The client has no route ${route}.`);
      await pause(POLL_MS);
    }
    const json = JSON.stringify(params, (_, value) => (typeof value === 'function' ? CALLBACK : value));
    // The client's own objects: some libraries treat those of another context as class instances.
    const parse: typeof JSON.parse = runInContext('JSON.parse', this.client.context);
    const revived = json && parse(json, (_, value) => (value === CALLBACK ? () => {} : value));
    this.navigator.navigate(route, revived ?? undefined);
  }

  /** Closes all pages and dialogs. */
  async goHome(): Promise<void> {
    // A panel, such as the settlement on a pad, would stay above the home.
    for (let tries = 0; tries < MOST_DIALOGS && this.screen.hasDialog(); tries += 1) await this.back();
    await this.open({ route: 'AppMainPushStack', params: { screen: 'HomeTab', pop: true } });
    await this.navigate({ route: 'HomeTab', params: { screen: 'HomeTab' } });
  }

  /** Waits until the first synchronisation has filled the local database. */
  async waitForLocalData(): Promise<void> {
    const end = Date.now() + LONGEST_START_MS;
    while (!this.log().includes('all table end')) {
      if (Date.now() > end) throw new Error(`The local data is not complete after ${LONGEST_START_MS} ms.`);
      await pause(POLL_MS);
    }
  }

  private get navigator(): Navigator | undefined {
    return this.client.context.masterNavigator;
  }

  async appState(state: 'active' | 'background'): Promise<void> {
    this.client.native.emit('appStateDidChange', { app_state: state });
    await this.settle();
  }

  /** The back button. While the keyboard is open, it only closes that. */
  async back(): Promise<void> {
    if (this.screen.keyboard.height > 0) this.screen.keyboard.close();
    else this.client.native.emit('hardwareBackPress', null);
    await this.settle();
  }

  /** The barcode of a sample piece, by its names. The client must have loaded its local data. */
  barcodeOf(style: string, color: string, size: string): string {
    const [, database] = [...this.host.databases].find(([name]) => name.includes('base-data')) ?? [];
    const [found] =
      database?.exec(
        `select b.barcode from bar_code b join spu p on p.id = b.styleid join color c on c.sid = b.colorid
        join size s on s.sid = b.sizeid where p.code = ? and c.name = ? and s.name = ?`,
        [style, color, size],
      ) ?? [];
    const barcode = found?.values[0]?.[0];
    if (!barcode) throw new Error(`${style} in ${color} and ${size} has no barcode.`);
    return String(barcode);
  }

  /** Saves a picture of the screen, which `browser` draws, and returns its file. */
  async shoot(browser: Browser, name: string): Promise<string> {
    const file = await shotFile(name);
    await this.screen.shoot(browser, file, this.host.network.toService);
    return file;
  }

  get tap(): Screen['tap'] {
    return this.screen.tap.bind(this.screen) as Screen['tap'];
  }

  get touch(): Screen['touch'] {
    return this.screen.touch.bind(this.screen) as Screen['touch'];
  }

  seen = () => this.screen.seen();
  coveredByNavigationBar = () => this.screen.coveredByNavigationBar();
  scan = (code: string) => this.screen.scan(code);
  write = (text: string, isSubmitted?: boolean) => this.screen.write(text, isSubmitted);
  leave = () => this.screen.leave();
  scrollToEnds = () => this.screen.scrollToEnds();
  scroll = (...way: Parameters<Screen['scroll']>) => this.screen.scroll(...way);
}
