/*
 * Runs both check pages against a local test server, from the opened bill to what the server has
 * stored. Bills are created in beforeLaunch, then the tests press, scan and confirm as a user
 * would, and look at the texts, the events and the requests. Besides the plain path they cover
 * refusals, a lost response, an unknown delivery rule and warnings that have to be accepted.
 */
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import type { AnswerOf } from '@client/contract/operation';
import { paramOps } from '@client/contract/params';
import { type PickingBillRecord, pickingBillOps, pickingDeliveryOps } from '@client/contract/pickingBills';
import { PickingBillType } from '@client/contract/warehouse';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { scanByBluetooth } from '@/app/testing/scanByBluetooth';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { pricedLine } from '../../../../local-server/book/lines';
import { createPickings } from '../../../../local-server/book/picking/createPickings';
import { finishPicking } from '../../../../local-server/book/picking/pickGoods';
import { sendPicked } from '../../../../local-server/book/picking/sendPicked';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { skus } from '../../../../local-server/seed/goods';
import { COAT, TestShop } from '../../../../local-server/TestShop';
import { testRequester } from '../../../../local-server/testRequester';

const by = { operatorId: '101' };

/** Three coats of one size and two of another, which Ann has ordered and which are picked. */
function pickCoats(shop: TestShop, codes: string[] = []) {
  // Takes the first two coats of the table, which differ in colour or size, so the bill has one
  // line of 3 and one of 2, five pieces in all.
  const coats = shop.set.table(skus).all();
  const lines = ['3', '2'].map((num, index) => {
    const { colorid: colorId, sizeid: sizeId } = coats.filter(({ styleid }) => styleid === COAT)[index]!;
    return {
      ...pricedLine({ styleId: COAT, colorId, sizeId }, { num, price: '20', cost: '9' }),
      uniCodes: codes,
    };
  });
  const picking = { billType: PickingBillType.Other, shopId: '1', stockShopId: '1', lines };
  const [bill] = createPickings(shop.book, shop.set, [picking], by);
  return finishPicking(shop.book, bill!, by);
}

/**
 * Finds the count of a line by its position, or with '_plus' the button that raises it.
 */
const field = (index: number, part = '') => screen.getByTestId(`count_sku_${COAT}_${index}${part}`);

test('goods are sent after a question that names what was not checked, and the counts are kept', async () => {
  let shop!: TestShop;
  const refresh = jest.fn();
  const sent = jest.fn();
  const subscription = DeviceEventEmitter.addListener('SaleDeliverBillDidChangedEvent', sent);
  // The id is filled in by beforeLaunch, because the bill can't be created before the server runs.
  // The page gets this same object, so it must be changed and not replaced.
  const params = { id: '', refresh };
  const service = await renderPage('VAVUzo_CheckGoodsForm', params, {
    login: ENGLISH_LOGIN,
    beforeLaunch(started) {
      shop = new TestShop(started);
      params.id = pickCoats(shop).id;
    },
  });
  await screen.findByTestId(`spu_${COAT}`);
  // One press more than was picked: the count has to stop at 3.
  for (let count = 0; count < 4; count += 1) fireEvent.press(field(0, '_plus'));
  expect(field(0)).toHaveTextContent('3');
  fireEvent.press(field(1, '_plus'));

  // Makes the first delivery fail with a refusal, after the counts have been stored by the request
  // before it.
  service.fail(pickingDeliveryOps.confirm, { code: -1, msg: 'The warehouse is busy' });
  await pressText('Confirm check');
  // The first line is complete with 3 of 3, so the question names the second one, with 1 of 2. The
  // shop hasn't switched to checked quantities, so the picked ones are announced.
  await screen.findByText(/: 1 of 2 checked The picked quantities are delivered, .* Deliver these goods\?/);
  await pressText('Confirm');
  await screen.findByText('The warehouse is busy');
  await pressText('Confirm');
  // The refused delivery must leave the form open with its count, so that the user can try again.
  await waitFor(() => expect(field(1)).toHaveTextContent('1'));

  await pressText('Confirm check');
  await pressText('Confirm');
  await waitFor(() => expect(refresh).toHaveBeenCalledTimes(1));
  // One event for two attempts: the refusal must not announce a change.
  expect(sent).toHaveBeenCalledTimes(1);
  subscription.remove();
  expect(currentRoute().name).not.toBe('VAVUzo_CheckGoodsForm');
  // All 5 picked pieces are delivered although only 4 were checked, as the question said.
  expect(shop.book.validBills().at(-1)).toMatchObject({ totalNum: '5' });
  // Asks the server itself, since the page is closed and its store proves nothing about what was
  // saved.
  const { data } = await testRequester(service, ENGLISH_LOGIN)(pickingBillOps.detail, { id: params.id });
  expect((data as PickingBillRecord).details.map(({ verifyNum }) => verifyNum)).toEqual([3, 1]);
});

test('a scanner counts every piece, also while the camera page is open', async () => {
  let shop!: TestShop;
  const params = { id: '' };
  await renderPage('VAVUzo_CheckGoodsForm', params, {
    login: ENGLISH_LOGIN,
    beforeLaunch(started) {
      shop = new TestShop(started);
      params.id = pickCoats(shop).id;
    },
  });
  fireEvent.press(await screen.findByTestId('count_scan'));
  await waitFor(() => expect(currentRoute().name).toBe('Scan'));
  // The check page lies under the camera page here, and its counter must still receive the scans.
  // All three pieces fit on the first line, which wants 3.
  for (let count = 0; count < 3; count += 1) await scanByBluetooth(shop.barcodeOf(COAT));
  act(() => masterNavigator.dispatch({ type: 'GO_BACK' }));
  await waitFor(() => expect(field(0)).toHaveTextContent('3'));
});

test('where the checked quantities are delivered, the question says so', async () => {
  const params = { id: '' };
  await renderPage('VAVUzo_CheckGoodsForm', params, {
    login: ENGLISH_LOGIN,
    beforeLaunch(started) {
      const shop = new TestShop(started);
      // Set before the page opens, because the rule is requested while the bill loads.
      shop.set.params.set('wms_deliver_by_verify_num', '1');
      params.id = pickCoats(shop).id;
    },
  });
  await screen.findByTestId(`spu_${COAT}`);
  // With 1 of 3 and 0 of 2 both lines differ, and the rule is only mentioned when something
  // differs.
  fireEvent.press(field(0, '_plus'));
  await pressText('Confirm check');
  await screen.findByText(/The checked quantities are delivered, .* Deliver these goods\?/);
});

test('the goods are shown although it is not known which quantities are delivered', async () => {
  const params = { id: '' };
  const service = await renderPage('VAVUzo_CheckGoodsForm', params, {
    login: ENGLISH_LOGIN,
    beforeLaunch(started) {
      params.id = pickCoats(new TestShop(started)).id;
      // Removing invId makes the store fall back to the user's warehouse. The failure is set up
      // only when the bill is answered, so it doesn't hit parameter requests made earlier during
      // the launch.
      started.change(pickingBillOps.detail, ({ data }: AnswerOf<typeof pickingBillOps.detail>) => {
        started.fail(paramOps.system, { code: -1, msg: 'busy' });
        return { data: { ...data, invId: undefined } };
      });
    },
  });
  await screen.findByTestId(`spu_${COAT}`);
  // The id '1' can only come from the user here, as the bill no longer has one.
  await waitFor(() => expect(service.callsOf(paramOps.system).at(-1)?.params).toMatchObject({ shopId: '1' }));
  await pressText('Confirm check');
  // The question follows the last difference directly, which shows that no rule was put between
  // them.
  await screen.findByText(/0 of 2 checked Deliver these goods\?/);
});

test('a delivery whose response was lost reloads the lists', async () => {
  const sent = jest.fn();
  const subscription = DeviceEventEmitter.addListener('SaleDeliverBillDidChangedEvent', sent);
  const params = { id: '' };
  const service = await renderPage('VAVUzo_CheckGoodsForm', params, {
    login: ENGLISH_LOGIN,
    beforeLaunch(started) {
      params.id = pickCoats(new TestShop(started)).id;
    },
  });
  await screen.findByTestId(`spu_${COAT}`);
  // Unlike a refusal, a lost answer leaves open whether the goods have left.
  service.loseAnswer(pickingDeliveryOps.confirm, 9);
  await pressText('Confirm check');
  await pressText('Confirm');
  // The save failed for the user, yet the change is announced once, so that the lists show what
  // the server really did.
  await waitFor(() => expect(sent).toHaveBeenCalledTimes(1));
  subscription.remove();
});

test('sent goods are verified after a question that names what was not checked, and every line is reported', async () => {
  let shop!: TestShop;
  const params = { id: '', refresh: jest.fn() };
  const service = await renderPage('CheckGoodsOnLogisticForm', params, {
    login: ENGLISH_LOGIN,
    beforeLaunch(started) {
      shop = new TestShop(started);
      // The coats are picked and then sent, since this page opens the bill of the delivery and not
      // that of the picking.
      params.id = sendPicked(shop.book, [pickCoats(shop)], by)[0]!.id;
    },
  });
  await screen.findByTestId(`spu_${COAT}`);
  fireEvent.press(field(0, '_plus'));
  await pressText('Confirm check');
  // The texts stand on separate lines, so the s flag is needed for the dots to match across them.
  await screen.findByText(/: 1 of 3 checked.*: 0 of 2 checked.*can't be changed/s);
  // Nothing may reach the server before the user has agreed.
  expect(service.callsOf(pickingDeliveryOps.verify)).toEqual([]);
  await pressText('Confirm');
  await waitFor(() => expect(params.refresh).toHaveBeenCalled());
  const [call] = service.callsOf(pickingDeliveryOps.verify);
  // The uncounted line is reported with 0 instead of being left out.
  expect(call!.params).toMatchObject({ jsonParam: { details: [{ verifyNum: 1 }, { verifyNum: 0 }] } });

  // Lets pending updates of the page finish before the server is asked again.
  await act(async () => {});
  const { data } = await testRequester(service, ENGLISH_LOGIN)(pickingDeliveryOps.detail, {
    billId: params.id,
  });
  expect(data).toMatchObject({ verifyFlag: 1, details: [{ verifyNum: 1 }, { verifyNum: 0 }] });
});

// Each row has the page, the operation that gets the warnings, and the way to create a bill which
// that page can open.
test.each([
  ['VAVUzo_CheckGoodsForm', pickingDeliveryOps.confirm, (shop: TestShop) => pickCoats(shop)],
  [
    'CheckGoodsOnLogisticForm',
    pickingDeliveryOps.verify,
    (shop: TestShop) => sendPicked(shop.book, [pickCoats(shop)], by)[0]!,
  ],
] as const)('%s repeats its request with the warnings that were accepted', async (route, operation, post) => {
  const params = { id: '', refresh: jest.fn() };
  const service = await renderPage(route, params, {
    login: ENGLISH_LOGIN,
    beforeLaunch(started) {
      params.id = post(new TestShop(started)).id;
      // Two failures are queued, so the first two requests are stopped with one warning each, and
      // the third gets through.
      for (const msgId of ['late', 'dear'])
        started.fail(operation, { code: -1, msg: 'No', skipInfo: { msg: `Too ${msgId}`, msgId } });
    },
  });
  await screen.findByTestId(`spu_${COAT}`);
  await pressText('Confirm check');
  // The question of the page comes first and its text differs between the two pages, so a common
  // word is matched. The warnings of the server follow in their order.
  for (const question of [/checked/, 'Too late', 'Too dear']) {
    await screen.findByText(question);
    await pressText('Confirm');
  }
  await waitFor(() => expect(params.refresh).toHaveBeenCalled());
  // The verification wraps its fields in jsonParam and the delivery sends them flat, so both are
  // brought to one shape.
  const sent = service.callsOf(operation).map((call) => call.params['jsonParam'] ?? call.params);
  // The accepted ids add up. If the last request held 'dear' alone, the server could ask about
  // 'late' again.
  expect(sent).toMatchObject([{}, { skipMsgIds: 'late' }, { skipMsgIds: 'late,dear' }]);
});
