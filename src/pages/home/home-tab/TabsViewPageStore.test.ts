/*
 * Exercises the store's requests directly, without rendering the tab, against a local test
 * service. One logged-in session and one store serve the whole file, so changes such as a new
 * server line carry over to later tests.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { netRequest } from '@client/base/request/netRequest';
import { printConfigOps } from '@client/contract/printing';
import { userDataOps } from '@client/contract/userData';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { TabsViewPageStore } from './TabsViewPageStore';

let service: TestService;
let store: TabsViewPageStore;

beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
  store = container.resolve(TabsViewPageStore);
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

// The printer comes from the service, then its configuration is created with printer type 3. The
// two saves are sent together, so the comparison does not depend on their order.
test('a printer gets a ticket and a label configuration', async () => {
  const [printer] = await store.checkPrinterState();
  const mac = printer?.mac ?? '';
  service.change(printConfigOps.checkPrinter, { data: { printerType: 3, btPassword: '0000' } });
  expect(await store.genPrinterConfig(mac)).toBe('0000');
  const saved = service.callsOf(printConfigOps.save).map(({ params }) => params['jsonParam']);
  const config = (scene: number) =>
    expect.objectContaining({
      scene,
      printerTypeId: 3,
      params: expect.objectContaining({ mac, printerMac: mac }),
    });
  expect(saved).toEqual(expect.arrayContaining([config(1), config(2)]));
});

// The changed answer is used for one request only: the first check meets level 0 and rejects, the
// second gets the usual level and passes.
test('the verification check fails while the level is 0', async () => {
  service.change(userDataOps.basicParams, { crmRealNameLevel: '0' });
  await expect(store.checkAuthFeeRemind()).rejects.toThrow();
  await expect(store.checkAuthFeeRemind()).resolves.toBeUndefined();
});

// No rows must leave the address as it was. With two rows, the first becomes the base address and
// the whole list goes into the request configuration.
test('the line changes only when the tenant has lines of its own', async () => {
  const before = netRequest.getBaseUrl();
  service.change(userDataOps.serverLines, { data: { rows: [] } });
  await store.changeNewLine();
  expect(netRequest.getBaseUrl()).toBe(before);

  const rows = ['http://own1', 'http://own2'];
  service.change(userDataOps.serverLines, { data: { rows } });
  await store.changeNewLine();
  expect([netRequest.getBaseUrl(), netRequest.getRequestConfig().serverList]).toEqual([rows[0], rows]);
});
