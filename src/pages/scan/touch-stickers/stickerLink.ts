import { getNetworkConfig } from '@client/base/config/networkConfig';

/** Part of every link that a touch sticker holds, before the sticker's code. */
export const STICKER_LINK = 'qvtag/#/link?code=';

/** The page that a touch sticker opens. Intended: the code is not encoded. */
export const stickerLink = (code: string): string =>
  `${getNetworkConfig().amktwebUrl}/${STICKER_LINK}${code}`;
