/*
 * Opens pages with answers that lack some fields and checks that no row shows "undefined" or
 * "NaN". Each entry of `PAGES` names a route, the operation to replace and the answer to give. The
 * single test at the end puts that answer into the service before the page opens, waits for the
 * expected texts, and only then looks for the two words.
 */
import { container } from '@client/base/container/storeContainer';
import { collectionOps } from '@client/contract/collections';
import { mergedReceiptOps } from '@client/contract/mergedReceipts';
import { OwedGrouping, owedGoodsOps } from '@client/contract/owedGoods';
import { requireGoodsOps } from '@client/contract/requisitions';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { AppBits } from '@client/contract/values';
import { fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { UserStore } from '@/core/session/UserStore';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import { SEPARATE_DELIVERY_LOGIN } from '../../local-server/seed/accounts';
import type { TestService } from '../../local-server/testing';
import { renderPage } from './testing/renderPage';

/**
 * One page with its sparse answer. `Name` ties `params` to `route`, so parameters of another route
 * don't compile.
 */
interface Sparse<Name extends RouteName = RouteName> {
  route: Name;
  params: RouteParams<Name>;
  operation: Parameters<TestService['fail']>[0];
  /**
   * Merged over a `code` of 0 and an empty `msg`, so an entry gives only the data.
   */
  answer: object;
  /**
   * Each pattern must match at least one text. They also prove that the rows have been drawn
   * before the search for "undefined" starts.
   */
  shows: RegExp[];
  /**
   * Without it, the test logs in with `SEPARATE_DELIVERY_LOGIN`.
   */
  login?: string;
  /** The name of a button that unfolds the row. */
  unfolds?: string;
}

/**
 * Checks an entry against its own route, then widens the type so that entries of different routes
 * fit in one record.
 */
const sparse = <Name extends RouteName>(page: Sparse<Name>) => page as Sparse;

/**
 * The style fields that the owed lines and the deliveries have in common.
 */
const STYLE = { styleId: '9', styleCode: 'A1', styleName: 'Coat' };
/**
 * One colour and size with a single detail line. The quantity is part of the detail's id, so
 * `sku('3')` has 'd3' and `sku('4')` has 'd4', and the two don't clash on one page.
 */
const sku = (restNum: string) => ({
  ...{ styleId: '9', colorName: 'Red', sizeName: 'M', restNum },
  details: [{ detId: `d${restNum}`, restNum, version: '1' }],
});

/** Rows with the fields that the service always sends. */
const PAGES: Record<string, Sparse> = {
  'owed goods of a bill without a creation time': sparse({
    route: 'SaleDeliverNewOwe',
    params: undefined,
    operation: owedGoodsOps.bills,
    answer: {
      data: {
        rows: [
          {
            ...{ id: '1', billNo: 'XS1', invId: '1', proDate: '2026-03-04', shopName: 'Main', owingNum: '2' },
            spuDetails: [{ id: '9', code: 'A1', name: 'Coat', skus: [{ id: '5', owingNum: '2' }] }],
          },
        ],
      },
    },
    shows: [/#XS1 · 03-04 · Main/],
  }),
  'owed lines without a date': sparse({
    route: 'SaleDeliverDetail',
    params: { disType: OwedGrouping.customer, dwId: '2002' },
    operation: owedGoodsOps.saleLines,
    answer: {
      data: {
        rows: [{ ...STYLE, billId: '1', detId: '5', color: 'Red', size: 'M', totalNum: '2', restNum: '2' }],
      },
    },
    shows: [/Red \/ M/],
  }),
  'deliveries whose goods come by style': sparse({
    route: 'BillChangeTrack',
    params: { billid: '1', billno: 'XS1', billType: 21, activeKey: 'send' },
    operation: saleDeliveryOps.list,
    answer: {
      dataList: [
        {
          ...{ id: '7', billNo: 'FH7', totalNum: '3', invalidFlag: '0' },
          details: JSON.stringify([
            {
              ...STYLE,
              skus: [
                { colorName: 'Red', sizeName: 'M', num: 3 },
                { colorName: 'Blue', sizeName: 'M' },
              ],
            },
          ]),
        },
      ],
    },
    shows: [/^A1 Coat$/, /^Red$/, /^Blue$/],
    unfolds: 'Expand',
  }),
  'styles to receive': sparse({
    route: 'PurchaseBillByOrderList',
    params: undefined,
    operation: mergedReceiptOps.list,
    answer: {
      dataList: [
        {
          ...{ id: '9', styleName: 'Coat', dwId: '7', dwName: 'Mill' },
          skus: JSON.stringify([sku('3'), { ...sku('4'), sizeName: 'L' }]),
        },
      ],
    },
    shows: [/Coat/, /^7$/],
    login: '13800000019',
  }),
  'a printed requisition without the number of prints': sparse({
    route: 'BillCenter',
    params: { type: BillCenterItemType.requireGoods },
    operation: requireGoodsOps.list,
    answer: { dataList: [{ id: '9', billno: 'YH9', printflag: '1' }] },
    shows: [/#YH9/, /^Printed\s*$/],
  }),
  'a collection whose pay ways have other names': sparse({
    route: 'BillCenter',
    params: { type: BillCenterItemType.collection },
    operation: collectionOps.list,
    answer: {
      dataList: [
        {
          ...{ id: '9', billno: 'SK9', dwname: 'Ann', maininvname: 'Main', seller: 'Li' },
          ...{ prodate: '2026-03-04', optime: '2026-03-04 10:00:00' },
          ...{ weixinpay: '5', distribretsum: '6', cash: '7' },
        },
      ],
    },
    shows: [/WeChat.*Cash|Cash.*WeChat/],
  }),
};

test.each(Object.entries(PAGES))('%s', async (_, page) => {
  await renderPage(page.route, page.params, {
    login: page.login ?? SEPARATE_DELIVERY_LOGIN,
    beforeOpen(service) {
      // `fail` serves here to replace the answer. The count is infinite because a page may send
      // its request more than once, and a later, complete answer would hide the sparse one.
      service.fail(page.operation, { code: 0, msg: '', ...page.answer }, Number.POSITIVE_INFINITY);
      const store = container.resolve(UserStore);
      runInAction(() => {
        // Copies the user and replaces only `appBits`, so what the login has set is kept. The
        // change is made in an action, as MobX expects for observable state.
        store.user = { ...store.user, appBits: AppBits.Pro } as typeof store.user;
      });
    },
  });
  // Folded rows don't show all their texts, so the button has to be pressed before the patterns
  // are looked for.
  if (page.unfolds) fireEvent.press(await screen.findByText(page.unfolds));
  for (const text of page.shows) await screen.findAllByText(text);
  // Has to come last: on a page that is still empty it would pass without proving anything.
  // Comparing the children with an empty list makes a failure print the offending texts.
  expect(screen.queryAllByText(/undefined|NaN/).map(({ props }) => props['children'])).toEqual([]);
});
