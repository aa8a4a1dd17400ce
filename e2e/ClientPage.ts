import { setTimeout } from 'node:timers/promises';
import type { FontScaleLevel } from '@client/base/theme/fontScale';
import { NOTICE_MS } from '@client/base/util/PressGuard';
import { type LoginData, loginOps } from '@client/contract/login';
import { AppMode } from '@client/contract/values';
import axe from 'axe-core';
import type { Browser, ElementHandle, Locator, Page, Request } from 'playwright-core';
import { shotFile } from './shotFile';

const PHONE = { width: 390, height: 844 };
const PAD = { width: 1280, height: 800 };
const QUIET_MS = 600;
const LONGEST_WAIT_MS = 10_000;
/** On a busy machine the client may take note of a page some time after it has rendered it. */
export const STILL_MS = NOTICE_MS + 250;
/**
 * Longer than a page has to rest before its main button takes a press: on a busy machine the client hears of the end of a
 * transition some time after its last movement.
 */
const REST_MS = 600;
const LONGEST_TAP_MS = 30_000;
const LONGEST_RETURN_MS = 1500;
const CALLBACK = '[callback]';
const SAMPLE_PASSWORD = '123456';

export interface ClientOptions {
  pad?: boolean;
  /** Simulates a foldable phone with this window. `insets` are top, right, bottom, left. */
  foldable?: { width: number; height: number; insets?: number[] };
  /** One of the client's language tags, e.g. "zh-Hans". */
  language?: string;
  /** The standard size by default. */
  fontScale?: FontScaleLevel;
  /** Mobile number of the sample login to start with. Without it the client starts logged out. */
  login?: string;
  /** Starts in the extended warehouse application, as if the login page had been switched to it. */
  warehouseApp?: boolean;
  /** Shows the note that explains the home's assistant. */
  showsGuide?: boolean;
}

export interface Destination {
  route: string;
  params?: unknown;
}

/**
 * Records when the page's content last changed, when an animation last moved something, and the toasts that have
 * appeared since the last press. A press or a step back counts as a change, because a busy page shows its result later.
 */
export const watchContent = `
  globalThis.lastChange = 0;
  globalThis.lastMove = 0;
  globalThis.toasts = new Set();
  addEventListener('pointerdown', () => {
    toasts.clear();
    globalThis.lastChange = performance.now();
  }, true);
  addEventListener('popstate', () => {
    globalThis.lastChange = performance.now();
  });
  new MutationObserver(() => {
    globalThis.lastChange = performance.now();
    for (const alert of document.querySelectorAll('[role=alert]')) toasts.add(alert.textContent);
  }).observe(document, { childList: true, characterData: true, subtree: true });
  new MutationObserver(() => {
    globalThis.lastMove = performance.now();
  }).observe(document, { attributeFilter: ['style'], subtree: true });
`;

/** Writes a value to the client's key-value store, in the format that the client reads. */
export const storeValue = (key: string, data: unknown) => `new Promise((resolve, reject) => {
  const request = indexedDB.open('key-value', 1);
  request.onupgradeneeded = () => request.result.createObjectStore('values');
  request.onerror = () => reject(request.error);
  request.onsuccess = () => {
    const database = request.result;
    const transaction = database.transaction('values', 'readwrite');
    transaction.objectStore('values').put(${JSON.stringify(JSON.stringify({ data }))}, ${JSON.stringify(key)});
    transaction.oncomplete = () => { database.close(); resolve(); };
  };
})`;

export const readLogParts = `new Promise((resolve, reject) => {
  const request = indexedDB.open('log-file', 1);
  request.onupgradeneeded = () => request.result.createObjectStore('values');
  request.onerror = () => reject(request.error);
  request.onsuccess = () => {
    const database = request.result;
    const parts = database.transaction('values').objectStore('values').getAll();
    parts.onsuccess = () => { database.close(); resolve(parts.result.join('')); };
  };
})`;

/** Logs in directly, bypassing the UI. Runs in the page, so that the session's server lines use the page's origin. */
const postLogin = async (form: Record<string, string>): Promise<{ msg?: string; data?: LoginData }> => {
  const answer = await fetch('/confc/api.do', { method: 'POST', body: new URLSearchParams(form) });
  return answer.json();
};

/**
 * Whether this element stands still, and a tap on its middle reaches it. Playwright can only answer this with a trial
 * click, which becomes a real click if it times out at the wrong moment.
 */
export async function takesTaps(node: Node): Promise<boolean> {
  const element = node as Element;
  const control = element.closest('button, a, label, [role=button], [tabindex="0"]') ?? element;
  const middle = () => {
    const { x, y, width, height } = element.getBoundingClientRect();
    return [x + width / 2, y + height / 2] as const;
  };
  const isHit = () => control.contains(document.elementFromPoint(...middle()));
  if (!isHit()) element.scrollIntoView({ block: 'center' });
  const before = middle();
  await new Promise((resolve) => globalThis.setTimeout(resolve, 60));
  return String(middle()) === String(before) && isHit();
}

/** Pages that are above others come last. */
async function lastInReach(
  elements: readonly ElementHandle<Node>[],
): Promise<ElementHandle<Node> | undefined> {
  for (const element of [...elements].reverse()) if (await element.evaluate(takesTaps)) return element;
  return undefined;
}

/** Drives the client in its own browser context. */
export class ClientPage {
  private nextTab?: ClientPage;
  /** When the requests that have not ended yet were sent. */
  private readonly openRequests = new Map<Request, number>();
  private lastRequest = 0;

  private constructor(
    readonly page: Page,
    private readonly url: string,
    /** Shared by the tabs of one browser profile. */
    readonly errors: string[] = [],
  ) {
    const noteEnd = (request: Request) => {
      this.openRequests.delete(request);
      this.lastRequest = Date.now();
    };
    page.on('request', (request) => {
      this.lastRequest = Date.now();
      this.openRequests.set(request, this.lastRequest);
    });
    page.on('requestfinished', noteEnd);
    page.on('requestfailed', noteEnd);
    page.on('console', (message) => {
      if (message.type() === 'error') this.errors.push(`${message.text()} ${message.location().url}`);
    });
    page.on('pageerror', (error) => this.errors.push(String(error.stack ?? error)));
  }

  static async open(browser: Browser, url: string, options: ClientOptions = {}): Promise<ClientPage> {
    const { pad = false, language = 'zh-Hans', login, foldable, showsGuide } = options;
    const context = await browser.newContext({
      viewport: foldable ? { width: foldable.width, height: foldable.height } : pad ? PAD : PHONE,
      deviceScaleFactor: pad ? 1 : 2,
      hasTouch: true,
      // Applies the page's viewport tag, as browsers on phones do.
      isMobile: !pad,
    });
    // tsx, which runs the benchmarks, wraps the named functions of an evaluated function in calls of this helper.
    await context.addInitScript('globalThis.__name = (named) => named;');
    // A busy machine needs several times as long as an idle one.
    context.setDefaultTimeout(60_000);
    const earlier = new ClientPage(await context.newPage(), url);
    await earlier.page.goto(`${url}health`);
    await earlier.chooseLanguage(language);
    if (options.fontScale) await earlier.page.evaluate(storeValue('CustomFontScale', options.fontScale));
    if (!showsGuide) await earlier.page.evaluate(storeValue('assistantGuideSeen', true));
    if (options.warehouseApp) await earlier.page.evaluate(storeValue('appLoginMode', AppMode.WMS_PRO));
    if (login) await earlier.logIn(login);
    await earlier.page.close();
    const client = new ClientPage(await context.newPage(), url);
    await client.page.addInitScript(watchContent);
    if (foldable)
      await client.page.addInitScript(`sessionStorage.setItem('foldable', '${foldable.insets ?? 0}')`);
    await client.goTo(login ? { route: 'HomeTab' } : undefined);
    return client;
  }

  get newestTab(): ClientPage {
    return this.nextTab?.newestTab ?? this;
  }

  /** Opens the client in another tab of the same browser profile. */
  async openTab(destination: Destination): Promise<ClientPage> {
    const tab = new ClientPage(await this.page.context().newPage(), this.url, this.errors);
    this.newestTab.nextTab = tab;
    await tab.page.addInitScript(watchContent);
    await tab.goTo(destination);
    return tab;
  }

  /** Closes this tab without letting the client react, and opens another. */
  async killAndReopen(destination: Destination): Promise<ClientPage> {
    const devTools = await this.page.context().newCDPSession(this.page);
    await devTools.send('Emulation.setScriptExecutionDisabled', { value: true });
    await this.page.close();
    return this.openTab(destination);
  }

  /** Reloads the client, at its start page or at `destination`. */
  async goTo(destination?: Destination): Promise<void> {
    const address = new URL(this.url);
    if (destination) address.searchParams.set('route', destination.route);
    if (destination?.params) address.searchParams.set('params', JSON.stringify(destination.params));
    // A page that is closing still changes the history, which would cancel the navigation.
    await this.standStill();
    await this.page.goto(address.href, { waitUntil: 'networkidle' });
    // The client removes the route from the URL once it has opened the page.
    if (destination) {
      await this.page
        .waitForFunction(() => !location.search, undefined, { timeout: 60_000 })
        .catch(() => {
          throw new Error(
            `The client has not opened "${destination.route}": no page that is open to this login has that name.`,
          );
        });
    }
    await this.page.waitForLoadState('networkidle');
  }

  /** Opens a route without loading the client again. Functions among the parameters become empty functions. */
  async navigate({ route, params }: Destination): Promise<void> {
    const json = JSON.stringify(params ?? null, (_, value) =>
      typeof value === 'function' ? CALLBACK : value,
    );
    const revived = `JSON.parse(${JSON.stringify(json)}, (_, value) => value === '${CALLBACK}' ? () => {} : value)`;
    const name = JSON.stringify(route);
    await this.page.waitForFunction(`globalThis.masterNavigator?.knows(${name})`);
    await this.page.evaluate(`masterNavigator.navigate(${name}, ${revived} ?? undefined)`);
  }

  /** Closes all pages and dialogs, without loading the client again unless a page or dialog refuses to close. */
  async goHome(): Promise<void> {
    await this.navigate({ route: 'AppMainPushStack', params: { screen: 'HomeTab', pop: true } });
    await this.navigate({ route: 'HomeTab', params: { screen: 'HomeTab' } });
    const avatar = await this.page
      .getByTestId('home_avatar_btn')
      .first()
      .elementHandle({ timeout: LONGEST_RETURN_MS })
      .catch(() => undefined);
    const end = Date.now() + LONGEST_RETURN_MS;
    while (avatar && Date.now() < end) if (await avatar.evaluate(takesTaps)) return;
    await this.goTo({ route: 'HomeTab' });
  }

  /** Takes the mobile number of a sample login. Takes effect on the next load. */
  async logIn(login: string): Promise<void> {
    // A client that is still starting would already use the new session.
    await this.page.goto(`${this.url}health`);
    const jsonParam = JSON.stringify({ code: login, pwd: SAMPLE_PASSWORD });
    const { msg, data } = await this.page.evaluate(postLogin, { apiKey: loginOps.byPassword.id, jsonParam });
    if (!data) throw new Error(`${login} can't log in: ${msg}`);
    const { sessionId, mobile, extProps } = data;
    const { bizUnitId, bizTenantSn: sn, zrCode: mac } = extProps;
    const session = { sessionId, sessionid: sessionId, mobile, bizUnitId, sn, mac };
    await this.page.evaluate(storeValue('lastUserMessage', session));
  }

  /** Takes effect on the next load. */
  async chooseLanguage(tag: string): Promise<void> {
    await this.page.evaluate(storeValue('kLocalLaunageTag', tag));
    // From this the client guesses which texts to request first.
    await this.page.evaluate(`localStorage.setItem('language', ${JSON.stringify(tag)})`);
  }

  /** Switches on these personal settings; all others get their defaults. Takes effect on the next load. */
  async switchOn(...codes: string[]): Promise<void> {
    const data = codes.map((code) => ({ code, value: 1 }));
    await this.page.evaluate(storeValue('PersonalSettinglocal', [{ data }]));
  }

  /** Turns RFID billing on with the simulated reader, and reloads the client. */
  async connectSampleReader(type = 'ybx'): Promise<void> {
    const reader = { code: 'rfid_type', value: 1, children: [{ code: type, value: 1 }] };
    const data = [{ code: 'rfid_bill', value: 1 }, reader];
    await this.page.evaluate(storeValue('PersonalSettinglocal', [{ data }]));
    await this.page.goto(new URL('/?devices=sample&route=HomeTab', this.page.url()).href);
    await this.waitForLocalData();
  }

  /** The client's log. The last second may be missing. */
  async readLog(): Promise<string[]> {
    const log = await this.page.evaluate<string>(readLogParts);
    return log
      .split('\n')
      .filter(Boolean)
      .map((line) => JSON.parse(line).text);
  }

  /** The visible elements with this test id. */
  readonly byId = (id: string | RegExp): Locator => this.page.getByTestId(id).filter({ visible: true });

  async tap(text: string): Promise<void> {
    for (let tries = 1; ; tries += 1) {
      const element = await this.findInReach(text);
      try {
        return await element.click();
      } catch (error) {
        // A page that was about to close has taken its elements with it.
        if (tries === 3 || !/not attached/.test(String(error))) throw error;
      }
    }
  }

  /** Puts the cursor into a field for typing. A field may select its text just after it gets the focus. */
  async focus(field: Locator): Promise<void> {
    await field.click();
    await this.page.evaluate('new Promise((resolve) => setTimeout(resolve))');
  }

  async allowCameraAndLocation(): Promise<void> {
    const context = this.page.context();
    await context.grantPermissions(['camera', 'geolocation']);
    await context.setGeolocation({ latitude: 30.31, longitude: 120.19 });
  }

  /** Presses the first button or switch with this name. */
  async press(name: RegExp): Promise<void> {
    await this.standStill();
    const control = this.page.getByRole('button', { name }).or(this.page.getByRole('switch', { name }));
    await control.first().click();
  }

  /** The match that a tap can reach: covered and off-screen pages may contain the same text. */
  async findInReach(target: string | Locator): Promise<ElementHandle<Node>> {
    const locator = typeof target === 'string' ? this.page.getByText(target, { exact: true }) : target;
    await this.standStill();
    const end = Date.now() + LONGEST_TAP_MS;
    let matches: ElementHandle<Node>[] = [];
    let wasOutOfReach = false;
    while (Date.now() < end) {
      matches = await locator.elementHandles();
      const element = await lastInReach(matches);
      if (element && !wasOutOfReach) return element;
      // A page that has only just opened does not take a press yet.
      await (element ? this.standStill() : setTimeout(50));
      wasOutOfReach = !element;
    }
    throw new Error(`"${target}" is ${matches.length ? 'covered' : 'not on the page'}.`);
  }

  /**
   * Waits for transitions to end, so that a tap neither lands on the wrong page nor counts as a double tap, and until
   * the main button of a page that has just opened takes it. `tap` does this by itself.
   */
  async standStill(): Promise<void> {
    await this.page
      .waitForFunction(
        `performance.now() - globalThis.lastChange > ${STILL_MS} &&
          performance.now() - globalThis.lastMove > ${REST_MS}`,
        undefined,
        { timeout: 3000 },
      )
      .catch(() => undefined);
  }

  /** Presses the browser's back button once the client has matched the history to its pages and dialogs. */
  async goBack(): Promise<void> {
    await this.settle();
    await this.page.evaluate(`new Promise((resolve) => {
      addEventListener('popstate', () => resolve(), { once: true });
      history.back();
    })`);
  }

  /** Sends a code as a scanner in keyboard mode does: its keys in one burst, then Enter. Needs the setting "pda_mode". */
  async scanWithKeys(code: string): Promise<void> {
    await this.page.evaluate(
      (keys) => {
        for (const key of keys)
          document.body.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
      },
      [...code, 'Enter'],
    );
  }

  /** Waits for a text. A toast since the last press counts too: on a busy machine it can vanish between two checks. */
  async see(text: string): Promise<void> {
    try {
      await this.page.getByText(text).last().waitFor();
    } catch (error) {
      const toasts = await this.page.evaluate<string[]>('[...globalThis.toasts]');
      if (!toasts.some((toast) => toast.includes(text))) throw error;
    }
  }

  /** Waits until the first synchronisation has filled the local database. */
  async waitForLocalData(): Promise<void> {
    while (!(await this.readLog()).some((text) => text.includes('all table end'))) await setTimeout(100);
  }

  /** Chromium does not report the end of every request, so one is only waited for a while. */
  private get isRequesting(): boolean {
    return [...this.openRequests.values()].some((sent) => Date.now() - sent < LONGEST_WAIT_MS);
  }

  /** Waits until the page has finished loading and rendering. */
  async settle(quietMs = QUIET_MS): Promise<void> {
    const end = Date.now() + LONGEST_WAIT_MS;
    while (Date.now() < end) {
      const unchanged = await this.page.evaluate<number>('performance.now() - globalThis.lastChange');
      const isLoaded = !this.isRequesting && Date.now() - this.lastRequest > quietMs;
      if (isLoaded && unchanged > quietMs) return;
      await setTimeout(quietMs / 6);
    }
  }

  /** The critical findings of axe-core on what is shown. */
  async accessibilityFaults(): Promise<string[]> {
    if (!(await this.page.evaluate('Boolean(globalThis.axe)'))) await this.page.evaluate(axe.source);
    const { violations } = await this.page.evaluate<axe.AxeResults>(
      `axe.run({ resultTypes: ['violations'], iframes: false, rules: { 'color-contrast': { enabled: false } } })`,
    );
    return violations
      .filter(({ impact }) => impact === 'critical')
      .map(
        ({ id, help, nodes }) =>
          `${id} (${help}): ${nodes[0]?.html.replace(/ (class|style)="[^"]*"/g, '').slice(0, 200)}`,
      );
  }

  /** Takes a screenshot and returns its path. */
  async shoot(name: string): Promise<string> {
    await this.settle();
    const file = await shotFile(name);
    await this.page.screenshot({ path: file });
    return file;
  }

  close(): Promise<void> {
    return this.page.context().close();
  }
}
