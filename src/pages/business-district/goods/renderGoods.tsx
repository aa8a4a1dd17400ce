/*
 * Renders the goods of one side of a link as a cell, or the `noGoods` text if that side has no
 * style name. Both sides are first brought into one shape, since the row keeps their fields under
 * different names.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { PartnerGoodsRow } from '@client/contract/partners';
import { StyleCell } from '../StyleCell';

/** The row's own style, or the partner's. */
export const renderGoods = (row: PartnerGoodsRow, showsOwn: boolean) => {
  const style = showsOwn
    ? { styleName: row.styleName, styleCode: row.styleCode, fileId: row.styleFileId }
    : { styleName: row.partnerStyleName, styleCode: row.partnerStyleCode, fileId: row.partnerStyleFileId };
  return style.styleName ? <StyleCell style={style} /> : i18n.t('noGoods');
};
