import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import type { BillPartner } from '@/billing/billRecord';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

/** The customer's name, followed by the balance for users who may see it. */
export function customerText(
  { name = '', balance }: Partial<BillPartner>,
  params: Pick<BizParamsStore, 'hasCustomerBalance'>,
  [open, close]: readonly [open: string, close: string] = [' (', ')'],
): string {
  if (!params.hasCustomerBalance()) return name;
  const sum = numberOf(balance);
  // Intended: always "¥".
  return `${name}${open}${i18n.t(sum < 0 ? 'debt' : 'balance')} ¥${numberUtil.toThousands(Math.abs(sum))}${close}`;
}
