import { byApiKey, type ServerResult } from './operation';

/** A sticker with the page that it opens. The functions and the shop's details are the sticker package's records. */
export interface TouchStickerDetails {
  code: string;
  name: string;
  shopName: string;
  subTitle: string;
  link: string;
}

export const touchStickerOps = {
  bind: byApiKey<{ code: string; shopId?: string }>('qv-vek-touchSticker-bind'),
  details: byApiKey<{ code: string }, ServerResult<TouchStickerDetails>>('qv-vek-touchSticker-get'),
  /** The shops that have no sticker yet. */
  unboundShops: byApiKey<object, ServerResult<{ rows?: { id: string; name: string }[] }>>(
    'qv-vek-touchSticker-findUnbindShops',
  ),
};
