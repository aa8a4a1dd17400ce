/*
 * Describes the report of purchase orders that are still to be received: the request, the filters,
 * the columns and the card heading go to ReportStore as one configuration. A press on a row opens
 * the receiving form with nothing but the order's id. startWith then narrows the filters to what
 * the opener names, which needs a store that has already been built. Two rights shape the result:
 * one decides on the provider's name in the heading, the other on the sums at the bottom.
 */
import { injectable } from '@client/base/container/storeContainer';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { permissionMap } from '@client/contract/permissions';
import type { PurchaseOrderRow } from '@client/contract/purchaseOrders';
import { dateRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { cost, optionalText, quantity, text } from '@/components/report/reportFields';
import { ProviderApi } from '@/core/api/ProviderApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { purchaseOrderFilters } from '../purchase-lists/purchaseOrderFilters';
import type { OrdersToReceiveParams } from './OrdersToReceiveParams';

/** The purchase orders whose goods have not all arrived. */
@injectable()
export class PurchaseBillByOrderListStore extends ReportStore<PurchaseOrderRow> {
  constructor(api: ProviderApi, params: BizParamsStore) {
    super({
      title: '_billing.purchaseByOrderBill',
      request: api.fetchPurchaseBillByOrderList,
      filtersIn: 'jsonparam',
      search: 'searchToken',
      placeholder: 'inputHintBillOrder',
      // Goods may have been ordered long ago, so no period is set.
      filters: () => [dateRow(), ...purchaseOrderFilters()],
      // A function, so the right to see providers is asked for whenever a heading is built.
      // Without that right, false takes the place of the name.
      head: ({ billno, provideridname, respstaffName, deliveryflag }, colors) => ({
        header: {
          title: joinTexts([`#${billno}`, params.isSensitiveProvide() && provideridname], '  '),
          subTitle: respstaffName,
          tags: [{ title: deliveryflag, style: { color: colors.redColor } }],
        },
      }),
      fields: {
        billno: text('billNo'),
        prodate: text('date'),
        invname: optionalText('shop'),
        totalnum: quantity('num'),
        purcost: quantity('receivedIntoStock'),
        diffnum: quantity('orderToReceive'),
        totalsum: cost('money'),
        rem: { ...optionalText('remark'), hasOwnLine: true },
      },
      sort: ['billno', 'prodate', 'totalnum', 'diffnum'],
      row: ['prodate', 'invname', 'totalnum', 'purcost', 'diffnum', 'totalsum', 'rem'],
      figure: 'diffnum',
      sums: ['totalnum', 'purcost', 'diffnum'],
      opens: ({ id }) => ({ screen: 'PurchaseBillByOrderForm', payLoad: { id } }),
    });
    // Comes after super(), because `this` does not exist before it.
    this.bottomDataHidden = !params.permissionSvc.hasPermission(permissionMap.purchaseOrder.sumData.id);
  }

  /** Starts with the period, shop and provider that the opener names. */
  startWith({ prodate1, prodate2, shopId, shopName, dwid, dwName }: OrdersToReceiveParams = {}): void {
    // Each filter is spread in only if its deciding value is there. A period needs both ends, so
    // prodate1 alone changes nothing, and a shop or provider name without its id is dropped.
    this.defaultFilterUpdate({
      ...(prodate1 && prodate2 && { prodate: { start: prodate1, end: prodate2 } }),
      ...(shopId && { invid: { value: shopName, paramValue: shopId } }),
      ...(dwid && { dwid: { value: dwName, paramValue: dwid } }),
    });
  }
}
