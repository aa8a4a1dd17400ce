import { i18n } from '@client/base/i18n/i18n';
import type { BillPartner } from '@/billing/billRecord';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

interface CustomerTextOptions {
  brackets?: readonly [open: string, close: string];
  /** Needed with a balance without its sign. */
  owes?: boolean;
}

/** The customer's name, followed by the balance for users who may see it. */
export function customerText(
  { name = '', balance }: Partial<BillPartner>,
  params: Pick<BizParamsStore, 'hasCustomerBalance'>,
  { brackets: [open, close] = ['(', ')'], owes = Number(balance) < 0 }: CustomerTextOptions = {},
): string {
  if (!params.hasCustomerBalance()) return name;
  // Intended: always "¥", and the balance as it is given, a debt with its minus sign after the word.
  return `${name}${open}${i18n.t(owes ? 'owe' : 'balance')}¥${balance || 0}${close}`;
}
