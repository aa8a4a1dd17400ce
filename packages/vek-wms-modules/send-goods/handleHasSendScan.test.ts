/*
 * Scans merged parcel codes before and after a delivery, with requests answered under the session
 * of `withKitSession`. The scan handler is the real one; only the alert and the navigation are
 * replaced, so the test covers the way from the code through the requests to the page.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { send } from '@client/base/request/send';
import { pickingBillOps } from '@client/contract/pickingBills';
import { withKitSession } from '@client/vek-component/testing/kitTestSession';
import { handleHasSendScan } from './handleHasSendScan';

withKitSession();

test('the code of a merged parcel opens the check of the bill that sent it', async () => {
  const alert = jest.spyOn(alertHelper, 'alert').mockImplementation();
  const navigate = jest.fn();
  const refresh = () => {};
  const scan = (mId: string) =>
    handleHasSendScan(`https://host/p?mId=${mId}`, {
      enabled: true,
      verifyStep: 'verifyAfterStock',
      hasPermission: true,
      navigation: { navigate },
      refresh,
      search: async () => false,
      openDetail: () => {},
    });
  const { data } = await send(pickingBillOps.combinable, { jsonParam: { invId: '1', includeSingle: 1 } });
  const { pickingBillId } = data!.rows[0]!.combineDetails[0]!;
  // Nothing has been merged or sent under this id yet, so the scan has to end in the one alert and
  // must leave the navigation alone.
  await scan(pickingBillId);
  expect(alert).toHaveBeenCalledTimes(1);
  expect(navigate).not.toHaveBeenCalled();

  const sent = await send(pickingBillOps.mergeAndDeliver, {
    jsonParam: { pickBillIdsList: [pickingBillId] },
  });
  // The delivery answers with two sorts of ids. The merge id goes into the scanned code, while the
  // page has to open with the id of the outgoing bill, which proves that the handler translated
  // one into the other.
  await scan(sent.data!.mergeBillIds[0]!);
  expect(navigate).toHaveBeenCalledWith('CheckGoodsOnLogisticForm', {
    id: sent.data!.outBillIds[0],
    refresh,
  });
  alert.mockRestore();
});
