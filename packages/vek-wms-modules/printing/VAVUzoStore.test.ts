/*
 * Runs `VAVUzoStore` against a fake print service and a silenced alert, and checks which papers
 * reach the service for picking bills, picking tasks and reserved goods. Each test starts as
 * account 7001 with cleared global stores and call records, resolves the store and then compares
 * the recorded jobs. The settings saved on the device are not reset between tests, so a test
 * relies either on settings it makes itself or on those last saved for its account.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { PrintScene, PrintType } from '@client/contract/printTypes';
import { PickingBillType } from '@client/contract/warehouse';
import { GlobalData } from '@client/vek-component/provider/GlobalData';
import { VAVUzoStore } from './VAVUzoStore';
import { warehousePrinting } from './warehousePrinting';

const printBill = jest.fn();
const alert = jest.spyOn(alertHelper, 'alert').mockImplementation();
warehousePrinting.fill(() => ({ printBill }));

beforeEach(() => {
  // Has to be set before a test resolves the store, which builds its storage key from `epid` on
  // construction.
  GlobalData.provider = { userInfo: { epid: '7001' } };
  clearGlobalData();
  jest.clearAllMocks();
});

const { boxLabel, express, eTicket } = PrintScene;
const { Order, Transfer } = PickingBillType;
const company = { expressCompanyInfo: { providerId: '9' } };
const allPapers = { boxLabel: true, express: true, eTicket: true };
const all = { isPrintAll: true };

// An array lists the scenes of the one expected job, a string is the key of the expected alert,
// and undefined means neither. A transfer gets just the ticket even with `isPrintAll`.
test.each([
  ['all papers of an order', company, { billType: Order, ...all }, [boxLabel, express, eTicket]],
  ['all papers of a transfer', {}, { billType: Transfer, ...all }, [eTicket]],
  ['without waybills', {}, { billType: Order, ...all, exculudePrintScenes: [express] }, [boxLabel, eTicket]],
  ['the papers of the settings', { boxLabel: true }, { billType: Order }, [boxLabel]],
  ['without a logistics company', allPapers, { billType: Order }, 'chooseCourierInPrintSettings'],
  ['nothing chosen', {}, { billType: Order }, 'nothingToPrint'],
  ['nothing chosen, silently', {}, { billType: Order, silence: true }, undefined],
] as const)('prints a picking bill: %s', async (_, settings, print, expected) => {
  const store = container.resolve(VAVUzoStore);
  // Called before the stored settings have been read, so these win over what an earlier row saved.
  store.setAutoPrintAfterSendConfig(settings);
  await store.printPickingBill({ pickingBillId: '4,5', ...print });
  // Falls within the guard's second, so one job or one alert is still expected below.
  await store.printPickingBill({ pickingBillId: '4,5', ...print });

  const jobs = printBill.mock.calls.map(([{ param }]) => param);
  if (!Array.isArray(expected)) {
    expect([jobs, alert.mock.calls]).toEqual([
      [],
      expected ? [[i18n.t(expected as TextKey, { page: 'Printing after delivery' })]] : [],
    ]);
    return;
  }
  const providerId = expected.includes(express) ? { providerId: '9' } : {};
  // The text '4,5' arrives as two ids, which stay strings.
  expect(jobs).toEqual([{ scenes: expected, jsonParam: { pickingBillIds: ['4', '5'], ...providerId } }]);
});

test('prints a picking task and reserved goods with the papers of the settings', async () => {
  const store = container.resolve(VAVUzoStore);
  const onPrinted = jest.fn();
  await store.printReverseBill({ pickingBillIds: [4], onPrinted });
  // All papers are off here, so nothing is printed and `onPrinted` is called directly.
  expect([printBill.mock.calls.length, onPrinted.mock.calls.length]).toEqual([0, 1]);

  store.setAutoPrintAfterSendConfig({ ...allPapers, ...company });
  await store.printWave({ waveId: 8, removePrintScenes: [boxLabel, express] });
  await store.printReverseBill({ pickingBillIds: [4], waveId: 8, onPrinted });
  // Neither job has a `providerId`: the waybill is removed from the first, and reserved goods
  // leave it out by default.
  expect(printBill.mock.calls.map(([job]) => job)).toEqual([
    { printType: PrintType.Wave_WMS, param: { scenes: [eTicket], jsonParam: { pickingWaveId: 8 } } },
    {
      printType: PrintType.PickingBillByReverse_WMS,
      param: { scenes: [boxLabel, eTicket], jsonParam: { pickingBillIds: [4], pickingWaveId: 8 } },
      callback: onPrinted,
      onUnprinted: onPrinted,
    },
  ]);
});

test('keeps the settings of each account', async () => {
  container.resolve(VAVUzoStore).setAutoPrintAfterSendConfig({ open: true, eTicket: true });
  const openIn = async (epid: string) => {
    GlobalData.provider = { userInfo: { epid } };
    clearGlobalData();
    const store = container.resolve(VAVUzoStore);
    // Waits until the stored settings are loaded, since `printWave` awaits them before it does
    // anything else.
    await store.printWave({ waveId: 1 });
    return store.autoPrintAfterSendConfig.open;
  };
  expect([await openIn('7002'), await openIn('7001')]).toEqual([false, true]);
});
