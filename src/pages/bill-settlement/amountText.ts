import { numberUtil } from '@client/base/math/numberUtil';
import type { Amount } from '@/billing/lines/billLine';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

/** An amount with its thousands grouped, or a mask for a user who may not see money. */
export const amountText = (
  amount: Amount,
  params: Pick<BizParamsStore, 'isShowMoney'>,
  mask = '***',
): string => (params.isShowMoney() ? numberUtil.toThousands(amount) : mask);
