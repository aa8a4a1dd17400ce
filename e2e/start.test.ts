/*
 * Checks what the client shows on starting: the language chosen before, the notice for a browser
 * that lacks a needed method, and the notice when storage hangs or is refused. Each test sets up
 * its condition first and then calls `goTo`, because an init script only acts on pages loaded
 * after it was added.
 */
import { browserTest } from './browserTest';

const CHINESE = /\p{Script=Han}/u;

browserTest('the client starts in the language that was chosen last', async ({ client }) => {
  const readPage = async () => {
    // The backslash is escaped twice: this string holds `\\S`, which the selector's own quoted
    // string reads as the pattern `\S`. Waiting for an element with some text keeps `innerText`
    // from reading a root that is still empty.
    await client.page.locator('#root :text-matches("\\\\S")').first().waitFor();
    return client.page.locator('#root').innerText();
  };
  expect(await readPage()).toMatch(CHINESE);
  await client.chooseLanguage('en');
  await client.goTo();
  expect(await readPage()).not.toMatch(CHINESE);
});

browserTest(
  'a browser that is too old is told which version it needs',
  async ({ client }) => {
    await client.page.addInitScript('delete Array.prototype.findLast');
    await client.goTo();
    await client.see('Safari 15.4');
  },
  { expectedErrors: /findLast/ },
);

/** Keeps a transaction open, as a page does that Safari has frozen. */
const blockStorage = `new Promise((resolve) => {
  indexedDB.open('key-value', 1).onsuccess = ({ target }) => {
    const values = target.result.transaction('values', 'readwrite').objectStore('values');
    const goOn = () => { values.get('').onsuccess = goOn; resolve(); };
    goOn();
  };
})`;

browserTest(
  'the client starts although the storage does not respond, and says so',
  async ({ client }) => {
    // Pages of one context share the IndexedDB of an origin, so a read-write transaction held open
    // here makes the client's later ones on the same store wait. `evaluate` returns once the first
    // read is queued, and each finished read queues the next, so this page must stay open.
    const other = await client.page.context().newPage();
    await other.goto(new URL('/health', client.page.url()).href);
    await other.evaluate(blockStorage);
    await client.goTo();
    await client.see("isn't storing any data");
    await client.tap('Confirm');
    await client.see('Sign in');
  },
  { language: 'en' },
);

/** Firefox and Chromium refuse different parts. This refuses them all. */
const refuseSiteData = `
  const refuse = () => { throw new DOMException('Site data is blocked.', 'SecurityError'); };
  for (const name of ['localStorage', 'sessionStorage']) Object.defineProperty(window, name, { get: refuse });
  IDBFactory.prototype.open = refuse;
  LockManager.prototype.request = () => Promise.reject(new DOMException('Site data is blocked.', 'SecurityError'));
  window.BroadcastChannel = class { constructor() { refuse(); } };
`;

browserTest(
  'the client starts in a browser that blocks site data, and says that nothing is stored',
  async ({ client }) => {
    await client.page.addInitScript(refuseSiteData);
    await client.goTo();
    await client.see("isn't storing any data");
    await client.tap('Confirm');
    await client.see('Sign in');
  },
  { language: 'en' },
);
