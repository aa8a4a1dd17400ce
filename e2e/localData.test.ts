/*
 * Checks how the client keeps its synchronised tables across reloads, accounts and tabs, and in
 * browsers that lack or limit file storage. Progress is read from the client's log, where a
 * finished table leaves one line, and the kept state is read from the sync times that the client
 * sends to the service. Most tests therefore trigger a load and let `expectSoon` poll until the
 * expected number of lines is there.
 */
import { syncBaseData } from '@client/contract/baseData';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { TestShop } from '../local-server/TestShop';
import type { TestService } from '../local-server/testing';
import { browserTest } from './browserTest';
import type { ClientPage } from './ClientPage';

/**
 * The number of tables in one complete synchronisation. The waits below compare for equality, so a
 * table more or less in the client makes them time out.
 */
const TABLES = 13;

async function syncedTables(client: ClientPage): Promise<number> {
  // The log goes on growing over page loads, so a caller that loads again has to compare with an
  // earlier count.
  return (await client.readLog()).filter((text) => text.includes('-->synced')).length;
}

/** Loads the client, waits for the sync, and returns the last sync time that it sent for each table. */
async function timesKept(client: ClientPage, service: TestService): Promise<unknown[]> {
  // The count is taken and the service reset before the load. Otherwise lines or calls of an
  // earlier load would be mixed into this one.
  const before = await syncedTables(client);
  service.reset();
  await client.goTo({ route: 'HomeTab' });
  await expectSoon(async () => (await syncedTables(client)) === before + TABLES);
  // A table may take several requests. Those with `afterKey` continue one, so leaving them out
  // gives one time for each table.
  const firstPages = service.callsOf(syncBaseData).filter(({ params }) => !params.afterKey);
  return firstPages.map(({ params }) => params.lastSyncTime);
}

async function expectSoon(condition: () => Promise<boolean>): Promise<void> {
  // Waits at least 40 seconds in total before giving up. An error thrown by the condition itself
  // is not caught and ends the wait at once.
  for (let tries = 0; tries < 400; tries += 1) {
    if (await condition()) return;
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  // A function in a template string becomes its source text, so the message shows which condition
  // failed.
  throw new Error(`It did not come true: ${condition}`);
}

browserTest(
  'local data survives a reload and is not shared with another account set',
  async ({ client, service }) => {
    const empty = Array(TABLES).fill('');
    await client.logIn('13800000001');
    expect(await timesKept(client, service)).toEqual(empty);
    expect(await timesKept(client, service)).not.toContain('');

    // The browser still holds the data of the first account set, and this login must not pick up
    // any of its times.
    await client.logIn('13800000012');
    expect(await timesKept(client, service)).toEqual(empty);
  },
);

browserTest(
  'local data is kept although the client was closed while it first made its files',
  async ({ client, service }) => {
    // Leaves the folder with one empty file in it, before the login makes the client set up its
    // own files there.
    await client.page.evaluate(async () => {
      const root = await navigator.storage.getDirectory();
      const folder = await root.getDirectoryHandle('expo-sqlite', { create: true });
      await folder.getFileHandle('first', { create: true });
    });
    await client.logIn('13800000001');
    // The first load merely fills the storage, so its result is dropped. The second one shows
    // whether the data was kept.
    await timesKept(client, service);
    expect(await timesKept(client, service)).not.toContain('');
  },
);

browserTest(
  'a second tab keeps its own data while the first tab holds the files',
  async ({ client }) => {
    // The first tab must have finished before the second one opens, so that it is the one holding
    // the files.
    await expectSoon(async () => (await syncedTables(client)) === TABLES);
    const second = await client.page.context().newPage();
    await second.goto(client.page.url());
    // Both tabs write to the log that is read here, so a full sync in the second brings 13 lines
    // to 26.
    await expectSoon(async () => (await syncedTables(client)) === 2 * TABLES);
  },
  { login: '13800000001' },
);

// Browsers offer their private file system in secure contexts, which plain HTTP from another host
// is not.
browserTest(
  'local data also works over plain HTTP',
  ({ client }) => expectSoon(async () => (await syncedTables(client)) === TABLES),
  { login: '13800000001', fromOutside: true },
);

browserTest('local data is kept in memory by a browser whose file sizes are promises', async ({ client }) => {
  await client.page.addInitScript('delete AbortSignal.timeout');
  // Init scripts do not run inside workers, so the changed `getSize` is put in front of the
  // worker's own code as it is delivered.
  await client.page.route('**/worker-*.js', async (route) => {
    const response = await route.fetch();
    const older = 'FileSystemSyncAccessHandle.prototype.getSize = async () => 0;';
    await route.fulfill({ response, body: older + (await response.text()) });
  });
  await client.logIn('13800000001');
  await client.goTo({ route: 'HomeTab' });
  await expectSoon(async () => (await syncedTables(client)) === TABLES);
});

browserTest(
  'with a full browser storage the client says so once and works in memory',
  async ({ client, service }) => {
    new TestShop(service);
    const devTools = await client.page.context().newCDPSession(client.page);
    const origin = new URL(client.page.url()).origin;
    // The quota of one byte has to be in place before the login starts to store data.
    await devTools.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 1 });
    await client.logIn(ENGLISH_LOGIN);
    await client.goTo({ route: 'HomeTab' });
    await client.see('storage is full');
    await client.tap('Confirm');

    // The quota does not apply to the IndexedDB of a private window.
    await client.page.evaluate(`IDBObjectStore.prototype.put = () => { throw new Error('full'); }`);
    await client.navigate({ route: 'SaleBillForm' });
    await client.byId('item_dwid').click();
    await client.tap('Ann');
    await client.page.getByPlaceholder('Enter note').fill('By van');
    await client.goHome();
    await client.navigate({ route: 'SaleBillForm' });
    // With `put` throwing, the unsaved bill has to outlast leaving the form without being written
    // to IndexedDB.
    await client.see('unsaved bill');
    // The message was confirmed once; the failing writes since then must not bring it back.
    expect(await client.page.getByText('storage is full').count()).toBe(0);
  },
  { language: 'en' },
);

browserTest(
  'a failed first synchronisation is reported and can be tried again',
  async ({ client, service }) => {
    // The failure has no end, so repeated requests by the client cannot succeed before the message
    // appears.
    service.fail(syncBaseData, 500, Number.POSITIVE_INFINITY);
    await client.logIn('13800000001');
    await client.goTo({ route: 'HomeTab' });
    await client.see('could not be loaded onto this device');
    // The failure is lifted before the tap, or the new attempt would run into it as well.
    service.reset();
    await client.tap('Try again');
    await expectSoon(async () => (await syncedTables(client)) === TABLES);
  },
  { language: 'en', expectedErrors: /status of 500/ },
);
