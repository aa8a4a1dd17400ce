/*
 * Configures the list of sale order lines: its request, filters, columns, sums and export. Nearly
 * everything is data handed to the base class, which does the loading. Field names in `sort`,
 * `row`, `sums` and `details` refer to keys of `fields`, so a renamed field must change in all of
 * them.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { BillState } from '@client/contract/bills';
import type { SaleOrderLineRow } from '@client/contract/saleOrders';
import { saleOrderKind } from '@/billing/kinds/saleOrder';
import {
  billShopRow,
  classRow,
  clerkRow,
  customerRow,
  inputRow,
  providerRow,
  seasonRow,
  styleSearchRow,
  todayRow,
} from '@/components/list-filter/rowMakers';
import { bySign, onlyWithMoney, quantity, salesMoney, styleNo, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ByDetailsListStore } from '../by-details/ByDetailsListStore';

const { t } = i18n;

@injectable()
export class BillCenterSaleOrderByDetailsStore extends ByDetailsListStore<SaleOrderLineRow> {
  constructor(api: SaleOrderFlowApi, params: BizParamsStore) {
    // `params` here is the option of the list, while `params` inside `fields` is the injected
    // store that names the color and size columns.
    super(saleOrderKind, {
      title: 'salesOrderLines',
      request: api.fetchDetailsList,
      filtersIn: 'jsonparam',
      // Limits the request to valid orders, so the lines of a voided order are not asked for. The
      // flag goes into `jsonparam` as '0'.
      params: () => ({ invalidflag: BillState.valid }),
      search: 'propdresStyleName',
      // The export expects the search text under another name. A search for 'A' is sent to the
      // list as `propdresStyleName: 'A'`, but exported as
      // `concatPropdresStyleCodePropdresStyleName: 'A'`, without the old key. If there is no
      // search text, neither key is added.
      exportParams: ({ propdresStyleName, ...others }) => ({
        ...(propdresStyleName !== undefined && {
          concatPropdresStyleCodePropdresStyleName: propdresStyleName,
        }),
        ...others,
      }),
      // Built by a function, so the labels are translated when the rows are made, not when the
      // class is loaded.
      filters: () => [
        todayRow(),
        billShopRow('mainShopid'),
        styleSearchRow('propdresStyleid'),
        customerRow('mainClientid'),
        clerkRow('mainSellerid'),
        providerRow('providerid'),
        classRow('propdresStyleClassid'),
        seasonRow('season'),
        inputRow('mainRemark', t('billNote')),
        inputRow('rem', t('itemNote')),
      ],
      pictures: { colorName: 'propdresColorid', styleCode: 'propdresStyleCode' },
      // Picks the order out of one of its lines. Several lines of an order give the same `id` and
      // `billno`.
      billOf: ({ mainid, mainOrderno, mainDwxxName }) => ({
        id: mainid,
        billno: mainOrderno,
        partner: mainDwxxName,
      }),
      head: goods('propdresStyleCode', 'propdresStyleName', 'fileid'),
      fields: {
        propdresStyleCode: styleNo(),
        propdresStyleName: text('name'),
        mainOrderno: text('billNo'),
        mainProdate: text('date'),
        propdresColorid: text(() => params.getColorName()),
        propdresSizeid: text(() => params.getSizeName()),
        num: bySign(quantity('num')),
        delivernum: quantity('hasDeliverNum'),
        diffnum: quantity('orderToDeliver'),
        total: onlyWithMoney(bySign(salesMoney('money'))),
        // Intended: hidden with the amounts, although it is none.
        discount: { ...salesMoney('discount'), isMoney: false },
        mainDwxxName: text('customer'),
        mainSellerName: text('clerk'),
        rem: text('remark'),
        mainShopName: text('shop'),
      },
      sort: ['mainOrderno', 'propdresStyleCode', 'num', 'total'],
      row: ['propdresColorid', 'propdresSizeid', 'num', 'total', 'delivernum', 'diffnum', 'mainShopName'],
      sums: [
        { field: 'num', title: 'totalNum' },
        { field: 'total', title: 'totalSum' },
      ],
      details: [
        'propdresStyleCode',
        'propdresStyleName',
        'mainOrderno',
        'mainProdate',
        'propdresColorid',
        'propdresSizeid',
        'num',
        'delivernum',
        'diffnum',
        'total',
        'discount',
        'mainDwxxName',
        'mainSellerName',
        'rem',
        'mainShopName',
      ],
    });
    // The filter has the styles.
    this.updateSearchConfig({ hidden: true });
  }
}
