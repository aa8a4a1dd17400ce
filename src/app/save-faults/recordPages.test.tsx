/*
 * Opens a series of record pages in one rendered app, changes each record on the local test server
 * while the answers get lost, and expects the page to show the stored value all the same.
 * recordPages first creates bills, payments and a location, then returns one case per route, so
 * these records exist before any page opens. The test has two parts: one lost save per route, then
 * a customer page, covered by another page, that can't reload until the lines are back. Both parts
 * share one service, so a change made for one route is still there for the next.
 */
import { send } from '@client/base/request/send';
import { collectionOps } from '@client/contract/collections';
import { customerOps } from '@client/contract/customers';
import { goodsOps } from '@client/contract/goods';
import { incomeExpenseOps } from '@client/contract/incomeExpense';
import { locationOps } from '@client/contract/locations';
import { logisticsOps } from '@client/contract/logistics';
import { accountTransferOps, topUpOps } from '@client/contract/moneyBills';
import type { Operation } from '@client/contract/operation';
import { pickingDeliveryOps } from '@client/contract/pickingBills';
import { providerOps } from '@client/contract/providers';
import { saleBillOps } from '@client/contract/saleBills';
import { shopOps } from '@client/contract/shops';
import { staffOps } from '@client/contract/staff';
import { networkInfo } from '@client/platform/network/simulator';
import { CommonActions } from '@react-navigation/native';
import { act, screen } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import type { RouteName } from '@/core/navigation/RouteParamList';
import { scarves } from '../../../local-server/areas/sales/testSales';
import { LINES } from '../../../local-server/core/addresses';
import { locations } from '../../../local-server/seed/locations';
import type { TestService } from '../../../local-server/testing';
import { testRequester } from '../../../local-server/testRequester';

/** One attempt and its two retries. */
const ATTEMPTS = 3;

/**
 * One case of the table. The test waits for loaded, checks that changed is absent, sends the
 * change and then waits for changed, so the two texts must tell the old record from the new one.
 */
interface RecordPage {
  /**
   * Left out for a route that opens without a record, as SellerList does.
   */
  params?: object;
  /** A text that the page shows once its record is loaded. */
  loaded: string;
  /** A change that the user can make from the page, and its parameters. */
  change: [Pick<Operation, 'id'>, object];
  /** A text that only the changed record has. */
  changed: string;
}

/** Adds the records that the sample data lack. */
async function recordPages(service: TestService): Promise<Partial<Record<RouteName, RecordPage>>> {
  // Sets up the records with answers that arrive. The test makes the change itself through send,
  // whose answers it loses.
  const request = testRequester(service);
  // Serves for each new sale. The NewBillDetail case spreads it again and replaces action and
  // details, so shop and customer fields stay as they were first saved.
  const sale = { action: 'add' as const, dwid: '2003', details: [scarves(1)] };
  async function sell() {
    return (await request(saleBillOps.save, { jsonparam: sale })).pk;
  }
  // Returns the id of the sale and not of the waybill, because the logistics pages and the cancel
  // request both take the bill id.
  async function ship() {
    const billId = await sell();
    await request(logisticsOps.order, {
      jsonParam: { providerId: '701', bizOrderId: billId, receiverName: 'Ann' },
    });
    return billId;
  }
  // The two logistics pages get a bill each: cancelling the waybill for the first page would
  // otherwise leave the second without one before it opens. The awaits in the list run one after
  // another.
  const [sold, shipped, tracked] = [await sell(), await ship(), await ship()];
  // Another sale, loaded in full because the edit below sends the loaded fields back with a
  // payment of 10. Disabling that payment is what brings up "Debt: ¥10" in place of "Balance: ¥0".
  const paid = await request(saleBillOps.load, { jsonparam: { pk: await sell() } });
  const payment = await request(saleBillOps.save, {
    jsonparam: { ...paid, action: 'edit', cash: 10, finpay_cash: 10 },
  });
  const topUp = await request(topUpOps.save, { jsonparam: { dwid: '2001', paysum: '500', cash: '500' } });
  const transfer = await request(accountTransferOps.save, {
    jsonparam: { outaccountid: '1', inaccountid: '4', money: '50' },
  });
  const expense = await request(incomeExpenseOps.save, {
    jsonparam: { inouttype: '2', accountid: '1', details: [{ catid: '5', money: '30' }] },
  });
  const sent = (await request(pickingDeliveryOps.list, {})).data!.rows[0]!;
  // The location goes straight into the server's table. It copies an existing row to have the
  // remaining fields filled, and its own name Z-01 is the text the page is recognised by.
  const shelves = service.state.accountSet('7001').table(locations);
  const shelf = shelves.add({ ...shelves.all()[0]!, invId: '1', name: 'Z-01' });

  const disabled = 'Disabled';
  const voided = 'Voided';
  // Cases that disable a record name different ids, such as staff 104 for the list and 103 for the
  // detail page, so no case finds its record changed already. In NewBillDetail the edit stores 2
  // scarves at 11, hence ¥22.
  return {
    NewBillDetail: {
      params: { id: sold },
      loaded: 'Payment details',
      change: [
        saleBillOps.save,
        { jsonparam: { ...sale, action: 'edit', pk: sold, details: [scarves(2, 11)] } },
      ],
      changed: '¥22',
    },
    CustomerInfoNew2: {
      params: { id: '2003' },
      loaded: 'Order history',
      change: [customerOps.disable, { pk: '2003' }],
      changed: disabled,
    },
    CustomerStatistics: {
      params: { id: '2002', showPortrait: true },
      loaded: 'Points',
      change: [customerOps.save, { pk: '2002', jsonparam: { nameshort: 'Ann' } }],
      changed: 'Ann',
    },
    ProviderInfo: {
      params: { id: '9001' },
      loaded: 'Opening balance due',
      change: [providerOps.disable, { pk: '9001' }],
      changed: disabled,
    },
    GoodsDetails: {
      params: { id: '10003' },
      loaded: 'Total stock',
      change: [goodsOps.disable, { pk: '10003' }],
      changed: disabled,
    },
    SellerList: { loaded: 'Staff no.', change: [staffOps.disable, { pk: '104' }], changed: disabled },
    SellerDetail: {
      params: { id: '103' },
      loaded: 'Mobile number',
      change: [staffOps.disable, { pk: '103' }],
      changed: disabled,
    },
    ShopInfo: {
      params: { id: '2' },
      loaded: 'Basic information',
      change: [shopOps.disable, { pk: '2' }],
      changed: disabled,
    },
    SeparateStore: {
      params: { shopId: '1' },
      loaded: 'Nothing to show yet',
      change: [shopOps.saveSubStore, { jsonParam: { shopId: '1', name: 'Window' } }],
      changed: 'Window',
    },
    LogisticsBillDetail: {
      params: { id: shipped },
      loaded: 'Waybill no.',
      change: [logisticsOps.cancel, { billId: shipped }],
      changed: 'This bill has no waybill',
    },
    PackageTrack: {
      params: { billId: tracked },
      loaded: 'Waybill no.',
      change: [logisticsOps.cancel, { billId: tracked }],
      changed: 'This bill has no waybill',
    },
    CollectionRecordDetail: {
      params: { id: payment.pk },
      loaded: 'Balance: ¥0',
      change: [collectionOps.disable, { pk: payment.pk }],
      changed: 'Debt: ¥10',
    },
    RechargeBillEdit: {
      params: { id: topUp.pk },
      loaded: 'WeChat Pay',
      change: [topUpOps.disable, { pk: topUp.pk }],
      changed: voided,
    },
    IncomeExpenseForm: {
      params: { id: expense.pk, type: 2 },
      loaded: '01',
      change: [incomeExpenseOps.disable, { pk: expense.pk }],
      changed: voided,
    },
    TransferBillAdd: {
      params: { pk: transfer.pk },
      loaded: 'From account',
      change: [accountTransferOps.disable, { pk: transfer.pk }],
      changed: voided,
    },
    VAVUzo_LocDetail: {
      params: { locId: shelf.id },
      loaded: 'Z-01',
      change: [locationOps.disable, { locatIds: shelf.id }],
      changed: 'Enable',
    },
    VAVUzo_SendGoodsDetail: {
      params: { id: sent.id },
      loaded: 'Picking list',
      change: [saleBillOps.disable, { pk: sent.id }],
      changed: voided,
    },
  };
}

test('a page shows what was stored although the response was lost', async () => {
  const service = await renderPage('HomeCustom', undefined);
  for (const [route, page] of Object.entries(await recordPages(service))) {
    // Object.entries gives the route as a plain string, which the typed navigate wouldn't accept.
    const open = masterNavigator.navigate as (name: string, params?: object) => void;
    await act(async () => open(route, page.params));
    await screen.findAllByText(page.loaded);
    // If the text were there already, the search after the save would succeed without the page
    // having reloaded.
    expect(screen.queryAllByText(page.changed)).toEqual([]);
    const [operation, fields] = page.change;
    // The first try and both retries must go unanswered. With only two answers lost, the third try
    // would succeed and send wouldn't reject.
    service.loseAnswer(operation, ATTEMPTS);
    await act(() => expect(send(operation as Operation<object>, fields)).rejects.toThrow(/network/i));
    // The plain search error names only the text. Several routes wait for the same "Disabled" or
    // "Voided", so the error has to name the route.
    await screen.findAllByText(page.changed).catch(() => {
      throw new Error(`${route} is outdated`);
    });
  }

  // The page below the one with the change can't load while the line is down.
  const waysBack: [string, () => void][] = [
    ['Zoe', () => masterNavigator.dispatch(CommonActions.goBack())],
    ['Mia', () => networkInfo.goOnline()],
    // The device stays connected while the server can't be reached.
    ['Ida', () => {}],
  ];
  // Each round stores a different name, so a name left from the round before can't satisfy the
  // last search.
  for (const [nameshort, comeBack] of waysBack) {
    await act(async () => masterNavigator.navigate('CustomerInfoNew2', { id: '2001' }));
    await screen.findAllByText('Order history', { includeHiddenElements: true });
    await act(async () => masterNavigator.navigate('SellerDetail', { id: '103' }));
    const renamed = { pk: '2001', jsonparam: { nameshort } };
    // Stored while the lines still work, so the server holds the new name before the send below
    // fails with the same fields.
    await testRequester(service)(customerOps.save, renamed);
    for (const line of LINES) service.switchOff(line);
    await act(async () => {
      await expect(send(customerOps.save, renamed)).rejects.toThrow(/network/i);
      // Meanwhile the page fails to load.
      await new Promise((resolve) => setTimeout(resolve, 500));
    });
    // The lines must be back before the way back is tried, or the reload that it sets off would
    // fail again.
    for (const line of LINES) service.switchOn(line);
    await act(async () => comeBack());
    // After goOnline, and when nothing is done, SellerDetail still covers the customer page, so
    // the search has to include hidden elements.
    await screen.findAllByText(nameshort, { includeHiddenElements: true });
  }
}, 180_000);
