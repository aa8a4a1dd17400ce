import { container } from '@client/base/container/storeContainer';
import { numberUtil } from '@client/base/math/numberUtil';
import type { ProfitFigures } from '@client/contract/profits';
import { BizParamsStore, HIDDEN_MONEY } from '@/core/params/BizParamsStore';
import { profitFields } from './profitFields';

/** A figure that stands alone, with its currency sign or its "%". */
export function profitText(field: keyof ProfitFigures, figures: Partial<ProfitFigures>): string {
  const { show, isMoney } = profitFields[field];
  const shown = show(figures[field]);
  if (isMoney) return container.resolve(BizParamsStore).moneyText(shown);
  const isRatio = field.endsWith('Ratio') && shown !== HIDDEN_MONEY;
  return numberUtil.toThousands(shown) + (isRatio ? '%' : '');
}
