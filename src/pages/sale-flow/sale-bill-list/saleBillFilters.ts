/*
 * Builds the filter rows of the sales bill list from the account's payment types, which may be
 * missing. An option with an empty name precedes the payment types. The last filter asks whether a
 * bill is unpaid, so "Yes" stands for flag '0' and "No" for '1'.
 */
import { i18n } from '@client/base/i18n/i18n';
import { type FilterRow, SearchType } from '@/components/list-filter/filterRow';
import {
  billShopRow,
  choiceRow,
  clerkRow,
  customerRow,
  dropDownRow,
  inputRow,
  option,
  validBillsRow,
} from '@/components/list-filter/rowMakers';
import type { BasicDict } from '@/core/session/UserStore';

const { t } = i18n;

/** The filters of a list of sales bills, without its period. */
export const saleBillFilters = ({ payType_list = [] }: BasicDict): FilterRow[] => [
  { key: 'billno', type: SearchType.SearchTypeRange, title: t('billNo'), start: '', end: '' },
  billShopRow('shopid'),
  customerRow('dwid'),
  clerkRow('deliver'),
  dropDownRow('paywayid', t('paymentMethodFilter'), [{ name: '' }, ...payType_list]),
  inputRow('rem', t('remark')),
  validBillsRow(),
  choiceRow('flag', t('_statistics.unPay'), option(t('Yes'), '0'), option(t('No'), '1')),
];
