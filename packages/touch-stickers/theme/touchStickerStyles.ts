/*
 * Gathers the style groups for one theme under short keys. A call builds them all at once; groups
 * made with `createThemedStyles` come from their caches when the same theme object is passed
 * again. The outer object and `common` are new each time, so they don't suit comparison by
 * identity.
 */
import { createAddWechatTipsStyle } from './styles/addWechatTipsStyle';
import { bindStyle } from './styles/bindStyle';
import { bindSuccessStyle } from './styles/bindSuccessStyle';
import { commonStyle } from './styles/commonStyle';
import { detailsStyle } from './styles/detailsStyle';
import { editStyle } from './styles/editStyle';
import { recordStyle } from './styles/recordStyle';
import { shopSelectionStyle } from './styles/shopSelectionStyle';
import { createSortStyle } from './styles/sortStyle';
import { statStyle } from './styles/statStyle';
import { touchStickerSelectionStyle } from './styles/touchStickerSelectionStyle';
import type { TouchStickerTheme } from './touchStickerTheme';

/** The package's default styles by group. */
export const touchStickerStyles = (theme: TouchStickerTheme) => ({
  common: commonStyle(theme),
  bind: bindStyle(theme),
  bindSuccess: bindSuccessStyle(theme),
  addWechatTips: createAddWechatTipsStyle(theme),
  sort: createSortStyle(theme),
  record: recordStyle(theme),
  shopSelection: shopSelectionStyle(theme),
  stat: statStyle(theme),
  touchStickerSelection: touchStickerSelectionStyle(theme),
  details: detailsStyle(theme),
  edit: editStyle(theme),
});

/**
 * Inferred, so a new group or style joins the type by itself.
 */
export type TouchStickerStyles = ReturnType<typeof touchStickerStyles>;
