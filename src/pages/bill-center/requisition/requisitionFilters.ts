/*
 * Builds the filter rows that both requisition lists share, so that their keys and titles stay the
 * same.
 */
import { i18n } from '@client/base/i18n/i18n';
import { BillState } from '@client/contract/bills';
import { type FilterRow, SearchPushType, SearchType } from '@/components/list-filter/filterRow';
import { choiceRow, option, otherShopRow, pickerRow } from '@/components/list-filter/rowMakers';

const { t } = i18n;

/** The filters that both lists of requisitions start with. */
export const requisitionFilters = (): FilterRow[] => [
  { key: 'billno', type: SearchType.SearchTypeRange, title: t('_sort.bill'), start: '', end: '' },
  pickerRow('invid', SearchPushType.SearchPushTypeShop, t('requestingShop')),
  otherShopRow('targetinvid', t('supplyingWarehouse')),
];

/**
 * The mark `true` sits on the option for valid bills, whereas the other choice rows of these lists
 * have it on "all".
 */
export const voidedRow = (): FilterRow =>
  choiceRow(
    'invalidflag',
    t('voidedFilter'),
    option(t('all'), ''),
    option(t('yesOption'), BillState.disabled),
    option(t('noOption'), BillState.valid, true),
  );
