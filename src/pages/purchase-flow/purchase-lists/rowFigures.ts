import type { Theme } from '@client/base/theme/theme';
import { withPermissionValue } from '@client/base/util/appUtils';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

/** The figure, or the mask when the server has left it out. */
export const shownFigure = (figure: string | undefined) => withPermissionValue(figure ?? '', Boolean(figure));

export const shownMoney = (amount: string | undefined, params: BizParamsStore) =>
  amount ? params.moneyText(amount) : shownFigure(amount);

/** Returns are green. */
export const figureStyle = (figure: string | undefined, colors: Theme['colors']) => ({
  color: Number(figure) < 0 ? colors.greenColor : colors.redColor,
});
