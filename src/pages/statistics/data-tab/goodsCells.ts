/*
 * Turns rows of goods reports into table cells: plain numbers, sales amounts and the cell with a
 * picture of the style. The functions keep no state; theme and parameters are handed in by the
 * caller.
 */
import { numberUtil } from '@client/base/math/numberUtil';
import type { SaleSlowRow, SaleWellRow } from '@client/contract/saleSums';
import type { GoodsCell } from '@/components/sort-bar/GoodsTableCell';
import type { TextCell } from '@/components/sort-bar/ListTableView';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { visibleAmount } from '@/core/params/visibleAmount';
import type { Theme } from '@/theme/useTheme';

/** A zero is shown as an empty cell. */
export const textCell = ({ colors }: Theme, value?: string): TextCell => ({
  title: Number(value || 0) === 0 ? '' : numberUtil.toThousands(value),
  color: colors.primaryInfoColor,
  fontWeight: '500',
});

/**
 * A missing value gives an empty cell if isSalesshowmoney holds, and otherwise goes through
 * visibleAmount like other amounts. The text "0" is shown as it stands.
 */
export function amountCell({ colors }: Theme, params: BizParamsStore, value?: string): TextCell {
  const isEmpty = !value && params.isSalesshowmoney();
  const text = value === '0' ? value : visibleAmount(params, 'sales', value);
  return { title: isEmpty ? '' : text, color: colors.redColor, fontWeight: '500' };
}

/** In a ranking by shop, `isByShop`, the shop takes the place of the style's name. */
export function styleCell(
  { colors, fonts, radius }: Theme,
  row: SaleWellRow | SaleSlowRow,
  maxWidth: number,
  isByShop = false,
): GoodsCell {
  // With isByShop, shop "West", code "A1" and name "Coat" give "West" above "A1". A row without a
  // shop falls back to "A1" above "Coat".
  const { fileid, fileidSigned, code = '', name = '' } = row;
  const shop = isByShop && 'invname' in row && row.invname;
  return {
    docIDs: fileid,
    docUrl: fileidSigned,
    imgStyle: { width: 52, height: 52, borderRadius: radius.radiusXs },
    styleCode: shop || code,
    styleCodeStyle: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor, maxWidth },
    styleName: shop ? code : name,
    styleNameStyle: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor, marginBottom: 8, maxWidth },
  };
}
