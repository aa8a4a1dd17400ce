/*
 * Holds the part of a report definition that lists of provider balances share: search, filter,
 * head, figures and the statement that a row opens.
 */
import { i18n } from '@client/base/i18n/i18n';
import { formatPhone } from '@client/base/util/appUtils';
import type { ProviderBalance } from '@client/contract/balances';
import type { ReportDefinition } from '@/components/report/ReportDefinition';
import { balance } from '@/components/report/reportFields';
import { customerHead } from './customerHead';
import { signRow } from './signRow';

/** What the lists of balances with providers have in common. */
export const providerBalances = {
  search: 'dwname',
  searched: 'provider',
  // A debt is sent as '2' and a credit as '1'.
  filters: () => [signRow('balanceType', i18n.t('balance'), { debts: '2', credits: '1' })],
  head: ({ dwname, phone, shopname }) =>
    customerHead(dwname, [
      ['_customer.phone', formatPhone(phone)],
      ['shop', shopname],
    ]),
  fields: { balance: balance('balance', true) },
  sort: ['balance'],
  row: ['balance'],
  figure: 'balance',
  sums: ['balance'],
  // A row without its own `dwid` uses its `id`: `id` '7' alone opens partner '7', while `id` '7'
  // with `dwid` '9' opens '9'.
  opens: ({ id, dwid = id, shopid, dwname: title }) => ({
    screen: 'ProviderTotalCreditDetails',
    payLoad: { dwid, shopid, title },
  }),
} satisfies Partial<ReportDefinition<ProviderBalance>>;
