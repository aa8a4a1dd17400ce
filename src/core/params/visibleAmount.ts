import type { DecimalValue } from '@client/base/math/decimalMath';
import { type BizParamsStore, HIDDEN_MONEY } from './BizParamsStore';

/** What each kind of amount needs besides the right to see money. */
const rights = {
  sales: (params: BizParamsStore) => params.isSalesshowmoney(),
  balance: (params: BizParamsStore) => params.isSalesshowmoney() && params.hasCustomerBalance(),
  cost: (params: BizParamsStore) => params.isSensitivePurprice(),
};

export type AmountKind = keyof typeof rights;

export const seesAmounts = (params: BizParamsStore, kind: AmountKind): boolean =>
  params.isShowMoney() && rights[kind](params);

/** An amount that stands alone, as the user may see it. */
export const visibleAmount = (params: BizParamsStore, kind: AmountKind, value: DecimalValue): string =>
  seesAmounts(params, kind) ? params.moneyText(value) : HIDDEN_MONEY;
