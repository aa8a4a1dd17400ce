import { i18n } from '@client/base/i18n/i18n';
import { BillState } from '@client/contract/bills';
import { type FilterRow, SearchPushType, SearchType } from '@/components/list-filter/filterRow';
import { choiceRow, option, otherShopRow, pickerRow } from '@/components/list-filter/rowMakers';

const { t } = i18n;

/** The filters that both lists of requisitions start with. */
export const requisitionFilters = (): FilterRow[] => [
  { key: 'billno', type: SearchType.SearchTypeRange, title: t('_sort.bill'), start: '', end: '' },
  pickerRow('invid', SearchPushType.SearchPushTypeShop, t('lk0t1g')),
  otherShopRow('targetinvid', t('VKwB6w')),
];

export const voidedRow = (): FilterRow =>
  choiceRow(
    'invalidflag',
    t('e6E2yQ'),
    option(t('all'), ''),
    option(t('KqCRXg'), BillState.disabled),
    option(t('I1HQWQ'), BillState.valid, true),
  );
