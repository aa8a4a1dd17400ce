import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { BillType } from '../BillType';
import { kindOf } from '../kinds/allKinds';
import { purchaseRounding, type RoundingSettings, salesRounding, startRounding } from './rounding';

/** How bills of a kind are rounded, for pages that have no form. Goods that are picked without a bill are for a sale. */
export function roundingOfKind(billType: BillType | undefined, params: BizParamsStore): RoundingSettings {
  const { side } = kindOf(billType) ?? { side: 'sale' };
  if (side === 'sale') return salesRounding(params);
  return side === 'purchase' ? purchaseRounding(params) : startRounding(params.getPriceRound());
}
