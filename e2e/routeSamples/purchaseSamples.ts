/*
 * Opens the purchase pages, including those for receiving goods from a partner's bill. Pages for
 * an existing order first ask the server for a list and use its first row, while others save a
 * parked bill or a cart line beforehand. The pages behind `ScanInStorage` are reached by pressing
 * through its screen, and `named` finds the controls in whichever of the three languages is
 * active.
 */
import english from '@client/base/i18n/packs/en.json';
import russian from '@client/base/i18n/packs/ru.json';
import chinese from '@client/base/i18n/packs/zh-Hans.json';
import { deliveryAheadOps } from '@client/contract/deliveriesAhead';
import { providerOps } from '@client/contract/providers';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { orderNeedOps } from '@client/contract/purchaseOrders';
import { replenishOps } from '@client/contract/replenish';
import { sampleBillCode } from '../../local-server/areas/scanInStorage/sampleBillCode';
import { testRequester } from '../../local-server/testRequester';
import { afterRequests, ignore, type RouteSamples, type Surroundings } from './RouteSample';

/** Loads the client again, since a dialog of an earlier page would cover what the samples press. */
const openPartnerBill = ({ client, service }: Surroundings) =>
  client.goTo({ route: 'ScanInStorage', params: { url: sampleBillCode(service.state) } });

/** The name of a control in any of the languages that the pages are opened in. */
const named = (key: 'overwrite' | 'salesPrice') =>
  new RegExp(`^(${english[key]}|${russian[key]}|${chinese[key]})`);

export const purchaseSamples: RouteSamples = {
  AIPurchaseScreen: {},
  PurchaseBatchBillForm: {},
  PurchaseBatchTempList: afterRequests('PurchaseBatchTempList', async (service) => {
    // One piece of one sku, so the row and piece counts of the parked bill below are both 1. A
    // change here has to be repeated there.
    const line = { styleid: '10001', colorid: '1', sizeid: '1', num: 1, mainDwid: '9001', dwid: '9001' };
    // The snapshot is sent as JSON text within the request, so the server receives it as a string
    // and not as nested objects.
    const snapshot = JSON.stringify({ main: { deliver: '101' }, details: [line] });
    const parked = { shopid: '1', rownum: 1, totalnum: 1, totalsum: 0, snapshot };
    await testRequester(service)(purchaseBillOps.saveBatchTemp, parked);
    // The parked bill is found by the page itself; only the callback is passed.
    return { onLoad: ignore };
  }),
  PurchaseBillByOrderForm: {
    async open({ client, service }) {
      const { dataList = [] } = await testRequester(service)(providerOps.ordersToReceive, {});
      // Without an order waiting to be received, `dataList[0]` is undefined and the sample fails
      // here.
      await client.navigate({ route: 'PurchaseBillByOrderForm', params: { id: dataList[0]!.id } });
    },
  },
  PurchaseBillByOrderList: {},
  PurchaseBillForm: {},
  PurchaseBillList: {},
  PurchaseOrderBillForm: {},
  PurchaseOrderBillList: {},
  PurchaseOrderBySaleOrderForm: {
    async open({ client, service }) {
      // The id comes from a list of providers and not of orders, which is why it is passed as
      // `offerid`.
      const { dataList = [] } = await testRequester(service)(orderNeedOps.providers, {});
      await client.navigate({
        route: 'PurchaseOrderBySaleOrderForm',
        params: { offerid: dataList[0]!.id },
      });
    },
  },
  PurchaseOrderBySaleOrderList: {},
  PurchasePendingBillList: {},
  ReplenishList: afterRequests('ReplenishList', async (service) => {
    // The page shows the cart, so a line must be in it before the page opens.
    const jsonParam = [{ styleId: '10001', dwId: '9001', matId: '500001', purePreNum: 5 }];
    await testRequester(service)(replenishOps.addToCart, { jsonParam });
    return undefined;
  }),
  ScanInStorage: { open: openPartnerBill },
  ScanInStorageGoodsEditScreen: {
    async open(surroundings) {
      // The bill has to be open before its goods can be tapped.
      await openPartnerBill(surroundings);
      // Not one of the own goods yet.
      await surroundings.client.tap('HZ104');
    },
  },
  ScanInStorageSalePriceEdit: {
    async open(surroundings) {
      await openPartnerBill(surroundings);
      // The prices of goods that exist can only be changed if the received ones replace them.
      await surroundings.client.press(named('overwrite'));
      // The order of the two presses matters. The pattern is tied only to the start of the label,
      // so text that follows the name, such as a price, does not prevent a match.
      await surroundings.client.press(named('salesPrice'));
    },
  },
  SmartReplenishList: {},
  WaitPurchaseForm: {
    async open({ client, service }) {
      const { dataList = [] } = await testRequester(service)(deliveryAheadOps.list, {});
      await client.navigate({ route: 'WaitPurchaseForm', params: { id: dataList[0]!.id } });
    },
  },
  WaitPurchaseList: {},
};
