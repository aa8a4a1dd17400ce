/*
 * Checks the pages of the partner network against a local service, from linking goods to stocking
 * in deliveries and settling a purchase. Most of the tests render a page, act on it by its visible
 * texts and then look at the screen or at the calls that the service recorded. Some change the
 * service's data or responses behind the page, to imitate a partner, a colleague or a lost
 * connection. The first test covers the list functions alone.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import type { AnswerOf } from '@client/contract/operation';
import { Identity, ListType, partnerOps } from '@client/contract/partners';
import { selectMatOps } from '@client/contract/selectMats';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { bookOf } from '../../../local-server/book/bookOf';
import { purchaseOrderKind } from '../../../local-server/book/kinds/purchaseOrder';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { pricedLine } from '../../../local-server/book/lines';
import type { TestService } from '../../../local-server/testing';
import { testRequester } from '../../../local-server/testRequester';
import { emptied, groupByColor, matchAdviceItemToList, matchGoodsToList } from './goods/bindList';

/**
 * Without `own` the result has just the partner's three fields, which is also the shape of a row
 * whose link was cleared.
 */
const sku = (partnerSkuId: string, partnerSkuColorName: string, own = '') => ({
  partnerSkuId,
  partnerSkuColorName,
  partnerSkuSizeName: 'M',
  ...(own && { skuColorId: own, skuColorName: own, skuSizeId: '4', skuSizeName: 'M' }),
});

test('rows are grouped by colour, and another own style starts without the colours of the former one', () => {
  const groups = groupByColor([sku('1', 'Red', 'Wine'), sku('2', '90'), sku('3', 'Red')]);
  // `90` comes first although `Red` was added before it, because an object lists whole-number keys
  // ahead of the others.
  expect(groups.map(({ skuColorName, children }) => [skuColorName, children.length])).toEqual([
    ['90', 1],
    ['Red', 2],
  ]);
  const suggestion = {
    partnerSkuId: '3',
    skuColorId: '5',
    skuColorName: 'Rose',
    skuSizeId: '4',
    skuSizeName: 'M',
  };
  // `emptied` removes `Wine` from the first red row. The suggestion names id 3, so only the second
  // red row gets `Rose`.
  const matched = matchGoodsToList(emptied(groups), [suggestion]);
  expect(matched[1]!.children.map(({ skuColorName }) => skuColorName)).toEqual([undefined, 'Rose']);
  // An empty choice takes `Rose` away again and leaves the partner's fields.
  expect(matchAdviceItemToList(matched, {}, 1, 1)[1]!.children[1]).toEqual(sku('3', 'Red'));
});

/** Opens the list of deliveries to receive, and in it the first delivery of today, which has only linked goods. */
async function openDelivery() {
  const service = await renderPage('PartnerOrderList', undefined);
  // Asks the service directly for today's deliveries to learn a bill number, since the page itself
  // starts without dates.
  const { data } = await testRequester(service)(partnerOps.orders, {
    listType: ListType.WATING_STOCK_IN,
    prodate1: dateUtil.currentDate(),
    pagesize: 0,
  });
  const billNo = data!.rows!.at(-1)!.billNo;
  // The space after the number keeps `#12` from also matching `#123`.
  const title = new RegExp(`^#${billNo} `);
  fireEvent.press(await screen.findByText(title));
  // The style code appears only with the loaded detail, so the tests that follow can press the
  // stock-in button, which is disabled before that.
  await screen.findByText('HZ106');
  return { service, billNo, title };
}

test('a delivery is stocked in from its page, and leaves the list, which starts with those of all days', async () => {
  const { service, title } = await openDelivery();
  // The first recorded call is the one the page made when it opened, before the helper sent its
  // own with a date.
  const { params } = service.callsOf(partnerOps.orders)[0]!;
  expect(params).toMatchObject({ listType: '2' });
  expect(params).not.toHaveProperty('prodate1');
  // This opens the question, and the next press accepts it.
  await pressText('Stock in');
  await pressText('Confirm');
  await waitFor(() => expect(currentRoute().name).toBe('PartnerOrderList'));
  // The row disappears without an action on the list, through the purchase event that makes it
  // reload.
  await waitFor(() => expect(screen.queryByText(title)).toBeNull());
});

// Zero and a missing amount take the same way: both become undefined in the store and then a dash.
test.each(['0', undefined])('an order without an amount (%s) shows a dash', async (pureMoney) => {
  await renderPage('PartnerOrderList', undefined, {
    // The list is cut to one row, because `findByText` below fails if more than one dash is found.
    beforeLaunch: (service) =>
      service.change(partnerOps.orders, ({ data }: AnswerOf<typeof partnerOps.orders>) => ({
        data: { rows: data!.rows!.slice(0, 1).map((row) => ({ ...row, pureMoney })) },
      })),
  });
  await screen.findByText('-');
  expect(screen.queryByText(/¥/)).toBeNull();
});

test('a delivery that its provider has changed meanwhile is shown again, and can then be stocked in', async () => {
  const { service, billNo } = await openDelivery();
  const provider = bookOf(service.state.accountSet('7002'));
  // The delivery that the shop sees is a sale in the provider's books, found there by the same
  // bill number.
  const { id, lines } = provider.validBills(saleKind).find(({ billno }) => billno === billNo)!;
  // Changes the quantities after the page has loaded, so the page now shows outdated ones.
  provider.edit(id, { lines: lines.map((line) => ({ ...line, num: '77' })) }, { operatorId: '101' });

  await pressText('Stock in');
  await pressText('Confirm');
  // The service refuses with a message that the bill was modified, and the next press closes it.
  await screen.findByText(/已修改/);
  await pressText('Confirm');
  // The new quantity proves that the page loaded the delivery again after the refusal.
  expect(await screen.findAllByText('77')).not.toHaveLength(0);
  await pressText('Stock in');
  await pressText('Confirm');
  await waitFor(() => expect(currentRoute().name).toBe('PartnerOrderList'));
});

test('a delivery that an order was made from is stocked in only after a question', async () => {
  const { service, billNo } = await openDelivery();
  const line = pricedLine(
    { styleId: '9006', colorId: '3', sizeId: '4' },
    { num: '4', price: '60', cost: '0' },
  );
  // The order in the shop's own books points to the delivery through `srcEpid` and `srcBillno`;
  // this reference is what the warning is about.
  const order = {
    shopId: '1',
    partnerId: '7002',
    lines: [line],
    extra: { srcEpid: '7002', srcBillno: billNo },
  };
  bookOf(service.state.accountSet('7001')).post(purchaseOrderKind, order, { operatorId: '101' });
  await pressText('Stock in');
  await pressText('Confirm');
  // The warning speaks of a purchase order. Confirming it repeats the save with the warning marked
  // as passed, and only then does the page close.
  await screen.findByText(/采购订单/);
  await pressText('Confirm');
  await waitFor(() => expect(currentRoute().name).toBe('PartnerOrderList'));
});

test('a delivery that a colleague has stocked in meanwhile is no longer offered', async () => {
  const { service } = await openDelivery();
  const { id } = currentRoute().params as { id: string };
  // Stocks in the same delivery by a separate request, so the open page still offers it.
  await testRequester(service)(partnerOps.stockIn, { id });
  await pressText('Stock in');
  await pressText('Confirm');
  // The service answers that the delivery is already stocked in.
  await screen.findByText(/已入库/);
  await pressText('Confirm');
  // After the reload nothing is left to stock in, so the page takes the title of a stocked-in
  // delivery and drops the button.
  await screen.findByText('Delivery stocked in');
  expect(screen.queryByText('Stock in')).toBeNull();
});

test('a delivery of which a part is stocked in can still be stocked in', async () => {
  await renderPage('PartnerOrderList', undefined, {
    // With 2 stocked in and 3 left, the delivery must not count as taken.
    beforeOpen: (service) =>
      service.change(partnerOps.delivery, ({ data }: AnswerOf<typeof partnerOps.delivery>) => ({
        data: { ...data!, puredNum: '2', preInNum: '3' },
      })),
  });
  fireEvent.press((await screen.findAllByText(/^#/))[0]!);
  await screen.findByText('Stock in');
});

test('goods whose unlinking was stored without a response are shown as unlinked', async () => {
  const service = await renderPage('GoodsAdmin', { isProvider: Identity.CUSTOMER });
  await pressText('杭州分公司');
  await screen.findByText('Unlink');
  // The service stores the unlinking but its response does not arrive, however often the request
  // is repeated.
  service.loseAnswer(partnerOps.unbindGoods, Number.POSITIVE_INFINITY);
  await pressText('Unlink');
  await pressText('Confirm');
  // The second request for the goods shows that the list was loaded again although the unlinking
  // seemed to fail.
  await waitFor(() => expect(service.callsOf(partnerOps.goods)).toHaveLength(2));
  await waitFor(() => expect(screen.queryByText('Unlink')).toBeNull());
});

test('a partner without an own style can be bound only after one was chosen', async () => {
  // An empty `styleId` means that no own style is linked.
  const noStyle = { styleId: '', styleName: '', styleCode: '', fileId: [] };
  const service = await renderPage('ChangeGoodsBind', {
    isProvider: Identity.CUSTOMER,
    partnerId: '7002',
    partnerGoodsInfo: { ...noStyle, styleId: '9001', styleName: 'Coat' },
    myGoodsInfo: noStyle,
  });
  // Confirming before the partner's colours and sizes are there would test the loading state and
  // not the missing style.
  await waitFor(() => expect(service.callsOf(partnerOps.skus)).toHaveLength(1));
  await pressText('Confirm');
  await screen.findByText('Choose one of your styles first');
  // Without an own style there is nothing to suggest colours and sizes from, so neither request
  // may go out.
  expect(service.callsOf(partnerOps.suggestedSkus)).toEqual([]);
  expect(service.callsOf(partnerOps.bindGoods)).toEqual([]);
});

describe('a link that is confirmed unchanged', () => {
  /** Opens the first link, by default for a service that only names its colours and sizes. Resolves with what must stay. */
  async function openLink(prepare: (service: TestService) => unknown = () => {}, hasIds = false) {
    const service = await renderPage(
      'GoodsAdmin',
      { isProvider: Identity.CUSTOMER },
      { beforeOpen: prepare },
    );
    // Collects the links as the service knows them, before their ids are removed from the
    // response. The tests compare the saved list with it.
    const linked: unknown[] = [];
    service.change(partnerOps.skus, ({ data }: AnswerOf<typeof partnerOps.skus>) => {
      const rows = data!.rows!.map(({ skuColorId, skuSizeId, ...row }) => {
        // Rows without an own colour have no link, so they are not expected in the save.
        if (skuColorId) linked.push({ partnerSkuId: row.partnerSkuId, skuColorId, skuSizeId });
        // Without `hasIds` the page receives names only and has to find the ids itself from the
        // own style.
        return hasIds ? { ...row, skuColorId, skuSizeId } : row;
      });
      return { data: { rows } };
    });
    await pressText('杭州分公司');
    fireEvent.press((await screen.findAllByText('Change link'))[0]!);
    return { service, linked };
  }

  // With no style on the device, `loadOwnSkus` has to ask the service for the colours and sizes.
  const withoutLocalGoods = () =>
    jest.spyOn(container.resolve(GoodsDao), 'getGoodsWithID').mockResolvedValue(undefined);

  // Closes both sources of the own colours and sizes, the device and the service. The link can
  // then survive only through the ids in its own rows.
  function withoutGoods(started: TestService) {
    withoutLocalGoods();
    started.respond(selectMatOps.goods, { code: -1, msg: 'No connection' }, Number.POSITIVE_INFINITY);
  }

  test.each([
    ['stays', undefined, false],
    ['stays if the device lacks the own style', withoutLocalGoods, false],
    ['stays if it has its ids, also for an own style that is gone', withoutGoods, true],
  ])('%s', async (_, prepare, hasIds) => {
    const { service, linked } = await openLink(prepare, hasIds);
    // The buttons with a comma in their name belong to the rows of the link. Waiting for them
    // makes sure that the links are loaded before Confirm is pressed.
    await screen.findAllByRole('button', { name: /,/ });
    await pressText('Confirm');
    await waitFor(() => expect(service.callsOf(partnerOps.bindGoods)).toHaveLength(1));
    // Guards the next check: if nothing had been collected, an empty `skuList` would match as
    // well.
    expect(linked).not.toEqual([]);
    expect(service.callsOf(partnerOps.bindGoods)[0]!.params).toMatchObject({ skuList: linked });
  });

  test.each([
    ['its colours and sizes', selectMatOps.goods],
    ['the links', partnerOps.skus],
  ])('is not sent if %s could not be loaded', async (_, operation) => {
    // The device lacks the style in both cases, so that a failing request for colours and sizes
    // cannot be covered by local data.
    const { service } = await openLink((started) => {
      withoutLocalGoods();
      started.respond(operation, { code: -1, msg: 'No connection' }, Number.POSITIVE_INFINITY);
    });
    await screen.findByText('No connection');
    await pressText('Confirm');
    // Confirm must refuse here, since saving an incomplete list would drop links that the user has
    // not touched.
    await screen.findByText('Loading failed, please try again');
    expect(service.callsOf(partnerOps.bindGoods)).toEqual([]);
  });
});

test('a link that was changed is left only after a question', async () => {
  const service = await renderPage('GoodsAdmin', { isProvider: Identity.CUSTOMER });
  await pressText('杭州分公司');
  fireEvent.press((await screen.findAllByText('Change link'))[0]!);
  // The rows must have been requested before one of them can be opened.
  await waitFor(() => expect(service.callsOf(partnerOps.skus)).toHaveLength(1));
  fireEvent.press((await screen.findAllByRole('button', { name: /,/ }))[0]!);
  // An unchecked choice is picked so that the link really changes; the checked one would leave it
  // as it was.
  fireEvent.press((await screen.findAllByRole('radio', { checked: false }))[0]!);
  await pressText('Confirm');
  // Confirm closed the choice and not the page, so the link is changed but not saved when Back is
  // pressed.
  await screen.findByText("Partner's goods");
  fireEvent.press(screen.getByLabelText('Back'));
  await screen.findByText(/not saved/);
});

test('letters are refused as a discount, and a purchase without a supplier is not settled', async () => {
  // Two pieces at 20 make 40, the amount that the test looks for after the refused discount.
  const skus = [testLine({ sku: '9006_3_4', num: 2, price: 20 })];
  await renderPage('BizDistrictPurchaseBillForm', { skus });
  const discount = await screen.findByDisplayValue('1');
  // Sends the whole sequence of a real edit: the text, the end of editing and the loss of focus.
  const type = (text: string) => {
    fireEvent.changeText(discount, text);
    fireEvent(discount, 'endEditing', { nativeEvent: { text } });
    fireEvent(discount, 'blur');
  };
  type('abc');
  // The amount is still the undiscounted 40, so `abc` was not taken into the calculation.
  expect(await screen.findAllByText('¥40')).not.toHaveLength(0);
  await pressText('Settle');
  // Settling is stopped by the discount first. Once that is a number again, the missing supplier
  // stops it, and the page stays open.
  await screen.findByText('Please enter a number');
  type('1');
  await pressText('Settle');
  await screen.findByText(/^Supplier .+/);
  expect(currentRoute().name).toBe('BizDistrictPurchaseBillForm');
});
