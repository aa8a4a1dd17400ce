/*
 * Describes a list of purchase bill lines as data: what to request, how to filter and sort it, and
 * which fields stand in the row, the sums and the details. The property names of `PurchaseLineRow`
 * tie the parts together, so a name used in `row`, `sums`, `sort` or `details` has its format
 * under `fields`. A sort entry with a `serverName` is one that the server knows by another name,
 * such as `realnum`, which is sent as `num`.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { PurchaseLineRow } from '@client/contract/purchaseBills';
import { SearchPushType } from '@/components/list-filter/filterRow';
import {
  billShopRow,
  classRow,
  pickerRow,
  providerRow,
  returnedGoodsRow,
  seasonRow,
} from '@/components/list-filter/rowMakers';
import type { ReportDefinition } from '@/components/report/ReportDefinition';
import {
  bySign,
  cost,
  onlyWithMoney,
  provider,
  quantity,
  styleNo,
  text,
} from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import type { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

const { t } = i18n;

/** What the lists of the lines of purchase bills have in common. */
export const purchaseLineReport = (
  api: PurchaseFlowApi,
  params: BizParamsStore,
): ReportDefinition<PurchaseLineRow> => ({
  // A function, so the text is looked up when the title is needed and not when the definition is
  // built.
  title: () => t('someOneClear', { name: t('_table.purchase') }),
  request: api.fetchPrucahgeBillDetailsList,
  search: 'concatPropdresStyleCodePropdresStyleName',
  hasPeriodInSearchBar: true,
  // Built on request, so the color and size rows carry the names that the parameters hold at that
  // moment. The field titles of color and size are functions for the same reason.
  filters: () => [
    billShopRow('mainShopid'),
    providerRow('mainDwid'),
    classRow('propdresStyleClassid'),
    seasonRow('propdresStyleSeason'),
    pickerRow('propdresColorid', SearchPushType.SearchPushTypeColor, params.getColorName()),
    pickerRow('propdresSizeid', SearchPushType.SearchPushTypeSize, params.getSizeName()),
    returnedGoodsRow(),
  ],
  head: goods('propdresStyleCode', 'propdresStyleName', 'fileid'),
  fields: {
    propdresStyleCode: styleNo(),
    propdresStyleName: text('name'),
    mainBillno: text('billNo'),
    mainProdate: text('date'),
    propdresColorid: text(() => params.getColorName()),
    propdresSizeid: text(() => params.getSizeName()),
    realnum: bySign(quantity('num')),
    total: onlyWithMoney(bySign(cost('money'))),
    price: onlyWithMoney(cost('linePrice')),
    mainDwxxNameshort: provider(),
    rem: text('remark'),
    mainShopName: text('shop'),
  },
  sort: [
    { field: 'mainBillno', serverName: 'billno' },
    { field: 'mainProdate', serverName: 'prodate' },
    'propdresStyleCode',
    { field: 'realnum', serverName: 'num' },
    'total',
  ],
  row: ['propdresColorid', 'propdresSizeid', 'realnum', 'total', 'mainProdate'],
  sums: ['realnum', 'total'],
  details: [
    'propdresStyleCode',
    'propdresStyleName',
    'mainBillno',
    'mainProdate',
    'propdresColorid',
    'propdresSizeid',
    'realnum',
    'total',
    'price',
    'mainDwxxNameshort',
    'rem',
    'mainShopName',
  ],
});
