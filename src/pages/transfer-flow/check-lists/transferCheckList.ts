import { i18n } from '@client/base/i18n/i18n';
import type { CountedTransferRow } from '@client/contract/transfers';
import { type FilterRow, SearchPushType } from '@/components/list-filter/filterRow';
import { otherShopRow, pickerRow, rangeRow } from '@/components/list-filter/rowMakers';
import type { ReportDefinition } from '@/components/report/ReportDefinition';
import { optionalText, quantity, text } from '@/components/report/reportFields';
import { checkListSort, staffRow } from './checkList';

const { t } = i18n;

/** The filters by bill, shops and staff. `more` stands after the bill. */
export const transferFilters = (otherShop: 'shopid' | 'invidref', ...more: FilterRow[]): FilterRow[] => [
  rangeRow('id', t('_sort.bill')),
  ...more,
  ...Object.entries({ shopid: t('sendingShop'), invidref: t('transferCheckReceivingShop') }).map(
    ([key, title]) =>
      key === otherShop ? otherShopRow(key, title) : pickerRow(key, SearchPushType.SearchPushTypeShop, title),
  ),
  staffRow('opid', t('transferCreator')),
];

/** What the lists of transfers to check share, before the goods leave and when they arrive. */
export const transferCheckList = {
  filtersIn: 'jsonparam',
  params: () => ({ invalidflag: '0', returnDresCountFlag: 1 }),
  search: 'billNoOrDwName',
  hasPeriodInSearchBar: true,
  fields: {
    billno: text('_sort.bill'),
    shop_name: text('sendingShop'),
    inventoryref_name: text('transferReceivingShop'),
    opstaff_name: text('transferCreator'),
    optime: text('transferCreatedAt'),
    invdisopStaff_name: optionalText('checker'),
    invdisoptime: optionalText('checkedAt'),
    totalnum: quantity('transferQuantity'),
  },
  sort: checkListSort<CountedTransferRow>('totalnum'),
  figure: 'totalnum',
  sums: [],
} satisfies Partial<ReportDefinition<CountedTransferRow>>;
