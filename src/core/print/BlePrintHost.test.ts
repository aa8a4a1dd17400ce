/*
 * Runs the host against a local test service to check what passes between sessions. The print
 * service is one object that outlives them, so the tests look for leftovers of the first session
 * after the second has started, and for details that must follow later changes.
 */
import { container } from '@client/base/container/storeContainer';
import { changePrintAddresses } from '@/core/session/printAddresses';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../local-server/testing';
import { BlePrintHost } from './BlePrintHost';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test("hands each session's account to the one service, and takes the last one's tasks and printers away", async () => {
  const first = startTestSession(service);
  const ble = await container.resolve(BlePrintHost).load();
  expect(ble.productInfo).toMatchObject({ epid: String(first.epid), sessionid: first.user?.sessionid });
  ble.printerList = [{ id: 1, scene: 1, connectTypeId: 1 }];
  ble.addPrinterTasks({ taskId: 't', connectTypeIds: 3 });

  const second = startTestSession(service, '13800000015');
  expect([ble.printerTasks, ble.printerList]).toEqual([[], []]);
  expect(await container.resolve(BlePrintHost).load()).toBe(ble);
  await ble.checkPrintResult();
  expect([ble.productInfo.epid, ble.printerTasks]).toEqual([String(second.epid), []]);
  // The options were handed over before this load, so the cluster shows up only because it is read
  // on access.
  await second.loadUserInfo();
  expect(ble.options.cluster).toBe('local');

  changePrintAddresses('http://other/api.do');
  expect(ble.tavroPrintSvc.productInfo?.printUrl).toBe('http://other/api.do');
});

test('the one-to-one model is not applied to a printer type that needs the other one', async () => {
  startTestSession(service);
  const host = container.resolve(BlePrintHost);
  const ble = await host.load();
  // Both rounds ask for one-to-one. Type 300 needs one-to-many and keeps it, while 270 accepts the
  // request.
  const models = [300, 270].map((id) => {
    ble.selectDefaultPrinterType({ id });
    host.setConnectModel(false);
    return ble.bleOne2MoreModel;
  });
  expect(models).toEqual([true, false]);
});
