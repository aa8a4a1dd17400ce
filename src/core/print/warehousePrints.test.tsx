/*
 * Prints one picking bill of each of four types through the warehouse package, with the app's
 * print services registered and a single cloud printer, and looks for the bill numbers on the
 * local server's printouts.
 */
import { container } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { pickingBillOps } from '@client/contract/pickingBills';
import { PickingBillType } from '@client/contract/warehouse';
import { VAVUzoStore } from '@client/vek-wms-modules/printing/VAVUzoStore';
import { waitFor } from '@testing-library/react-native';
import { registerPrinting } from '@/app/app-state/registerPrinting';
import { cloudConfig, startPrinting, testService } from './testing/printingBench';

test('the warehouse package prints picking bills of every type', async () => {
  await startPrinting([cloudConfig('BOX')]);
  registerPrinting();
  const { rows } = (await send(pickingBillOps.list, { pageSize: 0 })).data!;
  // The sample data must hold a bill of each of these types; the `!` would otherwise let
  // `undefined` through to the next steps.
  const bills = [1, 2, 3, 4].map((type) => rows.find(({ billType }) => billType === type)!);
  const store = container.resolve(VAVUzoStore);
  store.setAutoPrintAfterSendConfig({ expressCompanyInfo: { providerId: '1' } });
  // The ids go as one comma-separated text, with a single `billType` for all four bills.
  await store.printPickingBill({
    pickingBillId: bills.map(({ id }) => id).join(),
    billType: PickingBillType.Order,
    isPrintAll: true,
  });
  // Polls the printouts, so the test doesn't depend on printing being finished when the call
  // returns.
  await waitFor(() => {
    const paper = JSON.stringify(testService().state.paper.printouts());
    for (const { billNo } of bills) expect(paper).toContain(billNo);
  });
});
