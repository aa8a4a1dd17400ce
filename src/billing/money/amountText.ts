import type { Amount } from '@/billing/lines/billLine';
import { type BizParamsStore, HIDDEN_MONEY } from '@/core/params/BizParamsStore';

/** An amount, or a mask for a user who may not see money. */
export const amountText = (
  amount: Amount,
  params: Pick<BizParamsStore, 'isShowMoney' | 'moneyText'>,
): string => (params.isShowMoney() ? params.moneyText(amount) : HIDDEN_MONEY);
