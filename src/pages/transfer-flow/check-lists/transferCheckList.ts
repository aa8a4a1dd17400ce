import { i18n } from '@client/base/i18n/i18n';
import type { CountedTransferRow } from '@client/contract/transfers';
import { type FilterRow, SearchPushType } from '@/components/list-filter/filterRow';
import { pickerRow, rangeRow } from '@/components/list-filter/rowMakers';
import type { ReportDefinition } from '@/components/report/ReportDefinition';
import { optionalText, quantity, text } from '@/components/report/reportFields';
import { checkListSort, staffRow } from './checkList';

const { t } = i18n;

const shopFilter = (key: string, title: string) =>
  pickerRow(key, SearchPushType.SearchPushTypeShop, t(title));

/** The filters by bill, shops and staff. `more` stands after the bill. */
export const transferFilters = (...more: FilterRow[]): FilterRow[] => [
  rangeRow('id', t('_sort.bill')),
  ...more,
  shopFilter('shopid', 'q4/whQ'),
  shopFilter('invidref', 'utZaEA'),
  staffRow('opid', t('aTLnxg')),
];

/** What the lists of transfers to check share, before the goods leave and when they arrive. */
export const transferCheckList = {
  filtersIn: 'jsonparam',
  params: () => ({ invalidflag: '0', returnDresCountFlag: 1 }),
  search: 'billNoOrDwName',
  hasPeriodInSearchBar: true,
  fields: {
    billno: text('_sort.bill'),
    shop_name: text('q4/whQ'),
    inventoryref_name: text('F3tvyw'),
    opstaff_name: text('aTLnxg'),
    optime: text('gZsoOg'),
    invdisopStaff_name: optionalText('ycELug'),
    invdisoptime: optionalText('PlhhRg'),
    totalnum: quantity('wyjdnQ'),
  },
  sort: checkListSort<CountedTransferRow>('totalnum'),
  figure: 'totalnum',
  sums: [],
} satisfies Partial<ReportDefinition<CountedTransferRow>>;
