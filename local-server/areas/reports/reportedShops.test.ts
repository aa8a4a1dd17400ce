/*
 * Checks that a user who is tied to one shop gets from each report the rows and sums of that shop
 * alone. Every case sends the same operation three times: with and without a shop filter for a
 * user who sees more shops, then without one for the manager. All cases ask one service, started
 * before the first and stopped after the last.
 */
import { logisBalanceOps } from '@client/contract/balances';
import type { ListResult, Operation } from '@client/contract/operation';
import { saleBillOps } from '@client/contract/saleBills';
import { OrderGroup, StaffDetailSearchType, saleOrderOps } from '@client/contract/saleOrders';
import { ENGLISH_LOGIN, SECOND_SHOP_LOGIN } from '../../seed/accounts';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

type Report = Operation<Record<string, unknown>, ListResult<object>>;

test.each<[string, Report, Record<string, unknown>]>([
  ['sales lines', saleBillOps.reportLineList, { shopid: '2' }],
  ['orders by style', saleOrderOps.analysisByStyle, { invid: '2' }],
  ['orders by shop', saleOrderOps.analysisByGroup, { invid: '2', groupType: OrderGroup.shop }],
  [
    'orders by customer',
    saleOrderOps.staffAnalysis,
    { invid: '2', searchType: StaffDetailSearchType.customer },
  ],
  ['goods short for orders', saleOrderOps.stockouts, { shopid: '2' }],
  ['money at logistics companies', logisBalanceOps.list, { shopid: '2' }],
])('the manager of a shop sees only its figures: %s', async (_, operation, filters) => {
  // The operations name their shop filter differently, so both spellings are taken out, while
  // filters such as groupType stay in the query.
  const { shopid: _shop, invid: __, ...query } = filters;
  const asked = (mobile: string, params: object) =>
    testRequester(service, mobile)(operation, { pagesize: 0, search_sum: 1, ...params });
  const ofShop = await asked(ENGLISH_LOGIN, filters);
  const ofAll = await asked(ENGLISH_LOGIN, query);
  const ofManager = await asked(SECOND_SHOP_LOGIN, query);
  expect(ofManager.dataList).toEqual(ofShop.dataList);
  expect(ofManager.sumrow).toEqual(ofShop.sumrow);
  // Equal answers would prove nothing if the shop made no difference to the sums.
  expect(ofManager.sumrow).not.toEqual(ofAll.sumrow);
});
