/*
 * Runs the requisition list and its answer form against a local service with its own book of
 * bills. A helper posts one requisition and opens the list, and each test answers it while the
 * service holds something back: the response to the save, or the number in the loaded transfer.
 */
import { container } from '@client/base/container/storeContainer';
import { requisitionTransferOps } from '@client/contract/requisitions';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { requisitionKind } from '../../../../local-server/book/kinds/requisition';
import { pricedLine } from '../../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../local-server/TestShop';
import { TransferOutByRequireFormStore } from './TransferOutByRequireFormStore';

let shop: TestShop;

/** Opens the list while shop 2 asks for four coats, and resolves with the requisition. */
async function openList() {
  const service = await renderPage('TransferOutByRequireGoods', undefined, {
    login: ENGLISH_LOGIN,
    // Posted before the launch, so that the first request of the list finds the requisition
    // already.
    beforeLaunch(started) {
      shop = new TestShop(started);
      const line = pricedLine(
        { styleId: COAT, colorId: '1', sizeId: '1' },
        { num: '4', price: '0', cost: '0' },
      );
      const head = { shopId: '2', lines: [line], extra: { targetinvid: '1' } };
      shop.book.post(requisitionKind, head, { operatorId: '105' });
    },
  });
  const { id, billno } = shop.newBills(requisitionKind)[0]!;
  // Waiting for the row first keeps the later check for its absence from passing on a list that
  // was still empty.
  await screen.findByText(`#${billno}`);
  return { service, id, billno };
}

test('a requisition that was answered leaves the list, also if the response was lost', async () => {
  const { service, id, billno } = await openList();
  // The form store is used without its page, so the page's success event is not sent here and the
  // row has to go without it.
  const form = container.resolve(TransferOutByRequireFormStore);
  form.setID(id);
  await act(() => form.loadForm());
  form.counter.matchAll();
  service.loseAnswer(requisitionTransferOps.save, 20);
  await act(() => expect(form.save()).rejects.toThrow());
  await waitFor(() => expect(screen.queryByText(`#${billno}`)).toBeNull());
});

test('the answer shows and sends the number of the requisition, which the proposed transfer may lack', async () => {
  const { service, billno } = await openList();
  // With no number in the loaded transfer, it can only come from the row that was pressed, which
  // passes it on with the id.
  service.change(requisitionTransferOps.load, { billno: undefined });
  await pressText(`#${billno}`);
  fireEvent.press(await screen.findByTestId(/^count_.*_plus$/));
  await screen.findByText(billno);
  await pressText('Confirm transfer');
  // Read anew on each try, as there is no call until the save was sent.
  const sent = () => service.callsOf(requisitionTransferOps.save)[0]?.params['jsonparam'];
  await waitFor(() => expect(sent()).toMatchObject({ billno }));
});
