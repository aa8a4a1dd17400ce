import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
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
  { brackets: [open, close] = [' (', ')'], owes = Number(balance) < 0 }: CustomerTextOptions = {},
): string {
  if (!params.hasCustomerBalance()) return name;
  // Intended: always "¥", and a debt keeps its minus sign after the word.
  return `${name}${open}${i18n.t(owes ? 'debt' : 'balance')} ¥${numberUtil.toThousands(balance || 0)}${close}`;
}
