/*
 * Tests how goods delivered ahead become purchase bills, working against the local server.
 * `deliver` posts a delivery straight into the server's book, and `open` starts a session around
 * it and returns a function that loads a form on each call. Two such forms play two colleagues who
 * work on the same delivery. The store tests share one service, while the last test goes through
 * the rendered pages from the list to the form and back.
 */
import { container } from '@client/base/container/storeContainer';
import { type DeliveryAheadRecord, deliveryAheadOps } from '@client/contract/deliveriesAhead';
import type { RecordResult } from '@client/contract/operation';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { bookOf } from '../../../../local-server/book/bookOf';
import { deliveryAheadKind } from '../../../../local-server/book/kinds/deliveryAhead';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { pricedLine } from '../../../../local-server/book/lines';
import type { AccountSet } from '../../../../local-server/core/AccountSet';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT } from '../../../../local-server/TestShop';
import { TestService } from '../../../../local-server/testing';
import { WaitPurchaseFormStore } from './WaitPurchaseFormStore';

/** Posts a delivery of coats: 3 in one size, and with `returned` one to take back in another. */
function deliver(set: AccountSet, returned: boolean): string {
  // The size follows the position: 3 pieces of size 1, and the return of -1 in size 2.
  const lines = ['3', ...(returned ? ['-1'] : [])].map((num, index) =>
    pricedLine({ styleId: COAT, colorId: '1', sizeId: String(index + 1) }, { num, price: '20.5', cost: '0' }),
  );
  const input = { shopId: '1', partnerId: '9001', lines };
  return bookOf(set).post(deliveryAheadKind, input, { operatorId: '101' }).id;
}

describe('the store', () => {
  let service: TestService;
  beforeAll(async () => {
    service = await TestService.start();
  });
  afterAll(() => service.stop());

  async function open(params?: Record<string, string>) {
    const set = await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN, params });
    const id = deliver(set, true);
    // Each call loads the delivery as it stands at that moment, so forms loaded before a save know
    // nothing of it.
    const form = async () => {
      const store = container.resolve(WaitPurchaseFormStore);
      store.setID(id);
      await store.loadForm();
      return store;
    };
    return { set, form };
  }

  test('counted goods and returns become one purchase bill, which a second form cannot book again', async () => {
    const { set, form } = await open();
    // Both forms load before either saves, so the second still expects the goods that the first
    // one books.
    const [store, other] = [await form(), await form()];
    expect(store.getAutoBackEnable().canBack).toBe(true);
    store.counter.matchAll();
    expect([store.preCheckSaveData(), store.getAutoBackEnable().canBack]).toEqual(['', false]);
    const { pk } = await store.save({ skipMsgIds: 'late' });
    expect(service.callsOf(deliveryAheadOps.save).at(-1)?.params).toMatchObject({
      jsonparam: { enableSkip: 1, skipMsgIds: 'late' },
    });
    // The return lowers the total of the same bill: 3 × 20.5 − 1 × 20.5 = 41.
    expect(bookOf(set).get(pk, purchaseKind)).toMatchObject({
      partnerId: '9001',
      total: '41',
      lines: [{ num: '3' }, { num: '-1' }],
    });
    other.counter.matchAll();
    await expect(other.save()).rejects.toThrow(/saved for .* meanwhile/);
    await expect(form().then(({ skus }) => skus)).resolves.toEqual([]);
  });

  test('what was counted stays when the supplier has corrected the delivery, and it is opened again', async () => {
    const { set, form } = await open();
    const store = await form();
    store.counter.matchAll();
    const book = bookOf(set);
    const { id, lines } = book.get(store.id);
    // Only the price changes. What is still to be received stays 3 and -1, which is why the counts
    // survive the reopening.
    book.edit(id, { lines: lines.map((line) => ({ ...line, price: '21' })) }, { operatorId: '101' });
    await expect(store.save()).rejects.toThrow(/ has been changed meanwhile/);
    await store.reopen();
    expect(store.skus.map(({ recvnum }) => recvnum)).toEqual([3, -1]);
  });

  test.each([
    ['with', true],
    ['without', false],
  ])(
    'lines %s ids lose their counts if a colleague has stocked in some of their goods meanwhile',
    async (_, hasIds) => {
      const { form } = await open();
      if (!hasIds) {
        // Takes the ids from the loaded lines, so that former and current lines can be matched
        // only by their SKU.
        service.change<RecordResult<DeliveryAheadRecord>>(
          deliveryAheadOps.load,
          ({ details }) => ({ details: details.map((line) => ({ ...line, pk: undefined })) }),
          3,
        );
      }
      const [store, other] = [await form(), await form()];
      store.counter.matchAll();
      // The colleague receives 2 of the 3 pieces and leaves the return alone. So the first line
      // restarts at 0 after reopening, while the return keeps its -1.
      other.updateLines((line) => (Number(line.num) > 0 ? { ...line, recvnum: 2 } : line));
      await other.save();
      await expect(store.save()).rejects.toThrow(/saved for .* meanwhile/);
      await store.reopen();
      expect(store.skus.map(({ recvnum }) => recvnum)).toEqual([0, -1]);
    },
  );

  test('goods that a save without a response has booked are not counted again', async () => {
    const { set, form } = await open();
    const store = await form();
    store.updateLines((line) => (Number(line.num) > 0 ? { ...line, recvnum: 2 } : line));
    // The first save is booked although the form sees it fail, so the second attempt collides with
    // the form's own receipt.
    service.loseAnswer(deliveryAheadOps.save, 3);
    await expect(store.save()).rejects.toThrow();
    await expect(store.save()).rejects.toThrow(/saved for .* meanwhile/);
    expect(store.droppedOnReopen).toBe('Goods');
    await store.reopen();
    // Keeping the count of 2 would receive those pieces twice. From an empty count, `matchAll`
    // takes what is left: 3 − 2 = 1, and the return.
    expect(store.counter.hasCounts).toBe(false);
    store.counter.matchAll();
    await store.save();
    expect(bookOf(set).validBills(purchaseKind).at(-1)).toMatchObject({
      lines: [{ num: '1' }, { num: '-1' }],
    });
  });

  test('after a first receipt, the form expects what is left, and sends the codes that are scanned', async () => {
    const { form } = await open();
    const first = await form();
    first.updateLines((line) => (Number(line.num) > 0 ? { ...line, recvnum: 2 } : line));
    await first.save();
    const store = await form();
    // `num` stays at the delivered 3; the 2 pieces received stand beside it, which leaves 1 open.
    expect(store.skus.map(({ num, puredpreindetPurednum }) => [num, puredpreindetPurednum])).toEqual([
      ['3', '2'],
      ['-1', '0'],
    ]);
    await store.counter.handleAddGoods({ styleid: COAT, colorid: '1', sizeid: '1', uniCode: 'U1' });
    // Counts the delivered 3 where only 1 is left, a difference of 2. The return matches, so the
    // text has a single line.
    store.updateLines((line) => ({ ...line, recvnum: line.num }));
    expect(store.preCheckSaveData()).toMatch(/^[^\n]*difference 2[^\n]*\n$/);
    store.counter.matchAll();
    expect(store.preCheckSaveData()).toBe('');
    await store.save();
    // The scanned code stays with its line although the count was overwritten twice after the
    // scan.
    expect(service.callsOf(deliveryAheadOps.save).at(-1)?.params['jsonparam']).toMatchObject({
      details: [{ num: 1, _fromUniCode: 'U1', uniCodes: 'U1' }, { num: -1 }],
    });
  });

  // Mode 1 lets all 5 counted pieces through, while mode 2 cuts them to the 3 that are open.
  // `recvnum` still tells the 5 in both cases. The return isn't counted here, so just one line is
  // sent.
  test.each([
    ['1', 5],
    ['2', 3],
  ])('with the excess mode %s, 5 pieces of 3 are received as %d', async (mode, num) => {
    const { form } = await open({ pur_in_by_pre_in_allow_exceed: mode });
    const store = await form();
    expect(store.dropsSurplus).toBe(false);
    store.updateLines((line) => (Number(line.num) > 0 ? { ...line, recvnum: 5 } : line));
    expect(store.dropsSurplus).toBe(num < 5);
    await store.save();
    expect(service.callsOf(deliveryAheadOps.save).at(-1)?.params['jsonparam']).toMatchObject({
      totalnum: num,
      totalmoney: num * 20.5,
      details: [{ num, recvnum: 5 }],
    });
  });
});

test('the list follows a receipt, which names the differences before it is saved', async () => {
  const delivery = { id: '' };
  await renderPage('WaitPurchaseList', undefined, {
    login: ENGLISH_LOGIN,
    // The id is known only once the delivery is posted, so it is written into the object that the
    // route's parameters are compared with later.
    beforeLaunch({ state }) {
      delivery.id = deliver(state.accountSet('7007'), false);
    },
  });
  // The text of the bill number is kept to find the same row again after the receipt.
  const billno = (await screen.findAllByText(/^#YD/))[0]!;
  const text = String(billno.props['children']);
  fireEvent.press(billno);
  await waitFor(() => expect(currentRoute()).toMatchObject({ name: 'WaitPurchaseForm', params: delivery }));

  await pressText('Receive');
  // Without a count, the first press ends at this alert. After one press on plus, the same button
  // leads to the question about differences.
  await screen.findByText('Enter the received quantity first');
  await pressText('Confirm');
  fireEvent.press(await screen.findByTestId(/^count_.*_plus$/));
  await pressText('Receive');
  // 1 counted less 3 open gives -2.
  await screen.findByText(/difference -2/);
  await pressText('Confirm');
  await waitFor(() => expect(currentRoute().name).toBe('WaitPurchaseList'));
  // The list now shows the 2 pieces that are left, and the reopened form tells of the 1 that was
  // received.
  await screen.findAllByText('2');
  await pressText(text);
  await screen.findByText('Stocked in: 1');
});
