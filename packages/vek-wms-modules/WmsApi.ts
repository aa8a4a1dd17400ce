/*
 * Gathers the requests of the warehouse screens in one object without state of its own. Most
 * methods are contract operations wrapped by `sender`, so callers pass the query and get a promise
 * of the response. The three name lists share findNames instead, which rearranges the query before
 * it calls `send`.
 */
import { send, sender } from '@client/base/request/send';
import { type CodeName, codeListOps } from '@client/contract/codeLists';
import { waitingOrderOps } from '@client/contract/ordersToPick';
import { paramOps } from '@client/contract/params';
import { pickingBillOps, pickingDeliveryOps } from '@client/contract/pickingBills';

export const getSystemParams = sender(paramOps.system);
/** With `shopId`, the values for that shop. */
export const getShopParams = getSystemParams;

/**
 * A query `{ pageNo: 1, pageSize: 20, jsonParam: { codeName, text } }` leaves findNames as `{
 * codeName, text, pageNo: 1, pageSize: 20, jsonParam: { codeName, text } }`. The query is spread
 * last, so its own fields win over a filter field of the same name.
 */
interface NameQuery {
  pageNo: number;
  pageSize: number;
  /**
   * `codeName` alone selects the list: getShopList, getProviderList and getCustomerList are the
   * same function, so the caller must pass the name that fits.
   */
  jsonParam: { codeName: CodeName; text: string };
}

/** The service may read the filter from `jsonParam` or from beside it, so it is sent in both places. */
const findNames = (query: NameQuery) => send(codeListOps.names, { ...query.jsonParam, ...query });

/** Picking bills, the orders that they are made from, and where the goods go. */
export const WmsApi = {
  getShopParams,

  pickingBillList: sender(pickingBillOps.list),
  pickingBillDetail: sender(pickingBillOps.detail),
  pickingBillConfirmDeliver: sender(pickingDeliveryOps.confirm),
  getDeliverAccessShopList: sender(pickingDeliveryOps.shops),

  findWaitPickingOrders: sender(waitingOrderOps.list),
  findPickingOrderChgSku: sender(waitingOrderOps.skuChanges),
  cancelPickingOrderChgSku: sender(waitingOrderOps.cancelSkuChange),
  createOrderPickingBills: sender(pickingBillOps.create),
  orderDirectDeliver: sender(pickingBillOps.deliverDirectly),
  createPickingOrderChgSku: sender(waitingOrderOps.changeSku),
  verifyPickingOrderDets: sender(waitingOrderOps.approve),
  cancelVerifyPickingOrderDets: sender(waitingOrderOps.withdrawApproval),
  getWmsHomePageData: sender(waitingOrderOps.settings),

  findSimplePickingOrders: sender(pickingBillOps.orders),
  findPickingDeliveryCombineList: sender(pickingBillOps.combinable),
  findSubPickingBills: sender(pickingBillOps.parts),
  findPickingBillsByOrder: sender(pickingBillOps.ofOrder),
  findMergedByMatDetList: sender(pickingBillOps.goods),
  findOrderDetailSkuList: sender(pickingBillOps.orderSkus),
  findOrderDetailSkuByPickingBill: sender(pickingBillOps.orderSkusOfPicking),
  mergePickingBillBatch: sender(pickingBillOps.merge),
  mergeAndDirectDeliver: sender(pickingBillOps.mergeAndDeliver),

  getShopList: findNames,
  getProviderList: findNames,
  getCustomerList: findNames,
};
