import type { PartnerGoodsRow } from '@client/contract/partners';
import type { ChangeGoodsBindParams } from './ChangeGoodsBindParams';

/** Both styles of a row, for the page that links them. */
export const bindParams = (
  row: PartnerGoodsRow,
): Pick<ChangeGoodsBindParams, 'partnerGoodsInfo' | 'myGoodsInfo'> => ({
  partnerGoodsInfo: {
    styleId: row.partnerStyleId,
    styleName: row.partnerStyleName,
    styleCode: row.partnerStyleCode,
    fileId: row.partnerStyleFileId,
  },
  myGoodsInfo: {
    styleId: row.styleId,
    styleName: row.styleName,
    styleCode: row.styleCode,
    fileId: row.styleFileId,
  },
});
