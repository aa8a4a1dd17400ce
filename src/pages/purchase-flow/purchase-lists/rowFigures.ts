/*
 * Words and colours the figures of the list rows, keeping zero apart from an amount that was
 * withheld.
 */
import type { Theme } from '@client/base/theme/theme';
import { withPermissionValue } from '@client/base/util/appUtils';
import { DATA_AUTH_MASK } from '@/components/color-size-table/dataAuthMask';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

/**
 * '0' is known, as a non-empty string is truthy; undefined, '' and the mask are not.
 */
const isKnown = (figure: string | undefined) => Boolean(figure) && figure !== DATA_AUTH_MASK;

/** The figure, or the mask when the server has left it out. */
export const shownFigure = (figure: string | undefined) => withPermissionValue(figure ?? '', isKnown(figure));

/**
 * Only a known amount is formatted as money; anything else goes to shownFigure.
 */
export const shownMoney = (amount: string | undefined, params: BizParamsStore) =>
  isKnown(amount) ? params.moneyText(amount) : shownFigure(amount);

/** Returns are green. */
export const figureStyle = (figure: string | undefined, colors: Theme['colors']) => ({
  color: Number(figure) < 0 ? colors.greenColor : colors.redColor,
});
