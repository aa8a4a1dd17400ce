/*
 * Configures the list of delivery lines for the shared by-details store. The base constructor gets
 * the request, the filters and the definition of each field; `sort`, `row`, `sums` and `details`
 * then place those fields by name. A name in one of these lists has to exist in `fields`, and a
 * field that is missing from a list, as `rem` is from `sort`, simply doesn't appear in that place.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { BillState } from '@client/contract/bills';
import type { DeliveryLineRow } from '@client/contract/saleDeliveries';
import { saleDeliveryKind } from '@/billing/kinds/saleDelivery';
import { SearchType } from '@/components/list-filter/filterRow';
import {
  billShopRow,
  classRow,
  customerRow,
  inputRow,
  seasonRow,
  styleRow,
  todayRow,
} from '@/components/list-filter/rowMakers';
import { onlyWithMoney, quantity, salesMoney, styleNo, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ByDetailsListStore } from '../by-details/ByDetailsListStore';

const { t } = i18n;

/** The lines of the deliveries. */
@injectable()
export class SaleDeliverHistoryDetailsStore extends ByDetailsListStore<DeliveryLineRow> {
  /**
   * The api and the parameters are used only while `super` runs or inside the callbacks, so
   * neither becomes a field. The request is passed without its object and has to work that way.
   */
  constructor(api: SaleFlowApi, params: BizParamsStore) {
    super(saleDeliveryKind, {
      title: '_table.deliverDetails',
      request: api.fetchSaleDeliverHistoryDetailsList,
      // Fixed parameters next to those of the filters. None of the filters below offers voided
      // bills, so the valid state is set here.
      params: () => ({ invalidflag: BillState.valid, search_list: 1, doc_sign: 1 }),
      search: 'styleName',
      // The export spells the key in lower case: `{ styleName: 'Coat', season: '1' }` becomes `{
      // stylename: 'Coat', season: '1' }`. The check is for undefined, so an empty text is still
      // passed on.
      exportParams: ({ styleName, ...others }) => ({
        ...(styleName !== undefined && { stylename: styleName }),
        ...others,
      }),
      // The shop and the warehouse use the same kind of row under different keys. The second one
      // replaces title and placeholder after the spread, as otherwise the two would look alike.
      filters: () => [
        todayRow(),
        {
          key: 'deliverBillNo',
          type: SearchType.SearchTypeRange,
          title: t('_sort.bill'),
          start: '',
          end: '',
        },
        styleRow('styleId'),
        customerRow('clientId'),
        billShopRow('shopid'),
        { ...billShopRow('invid'), title: t('deliveryWarehouse'), placeholder: t('selectDeliveryWarehouse') },
        classRow('styleclassid'),
        seasonRow('season'),
        inputRow('rem', t('remark')),
      ],
      pictures: { colorId: 'mat_colorid', styleCode: 'mat_code' },
      // Translates the line's names into those of a bill: `deliverbillno` is the number and
      // `dwname` the partner. Note that `id` is taken as the id of the bill.
      billOf: ({ id, deliverbillno, dwname }) => ({ id, billno: deliverbillno, partner: dwname }),
      head: goods('mat_code', 'mat_name', 'fileid'),
      fields: {
        deliverbillno: text('_sort.bill'),
        salesbillno: text('salesBillNoColumn'),
        invName: text('deliveryWarehouse'),
        prodate: text('date'),
        mat_code: styleNo(),
        mat_name: text('name'),
        mat_color: text(() => params.getColorName()),
        mat_size: text(() => params.getSizeName()),
        dwname: text('customer'),
        sellerName: text('clerk'),
        shopName: text('shop'),
        num: quantity('num'),
        mat_money: onlyWithMoney(salesMoney('subtotal')),
        rem: text('remark'),
      },
      sort: [
        'deliverbillno',
        'salesbillno',
        'invName',
        'prodate',
        'mat_code',
        'mat_name',
        'mat_color',
        'mat_size',
        'dwname',
        'sellerName',
        'num',
        'mat_money',
      ],
      row: [
        'mat_color',
        'mat_size',
        'num',
        'mat_money',
        'sellerName',
        'invName',
        'shopName',
        'salesbillno',
        'prodate',
      ],
      sums: ['num', { field: 'mat_money', title: 'money' }],
      details: [
        'deliverbillno',
        'salesbillno',
        'dwname',
        'mat_code',
        'mat_name',
        'mat_color',
        'mat_size',
        'num',
        'mat_money',
        'sellerName',
        'invName',
        'shopName',
        'prodate',
        'rem',
      ],
    });
    // The filter has the styles.
    this.updateSearchConfig({ hidden: true });
  }
}
