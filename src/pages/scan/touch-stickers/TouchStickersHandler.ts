/*
 * Carries out the sticker package's operations for this app. Binding, details and the shop list go
 * to the server through typed operations, and a successful binding leads to the sticker's web
 * page.
 */
import { send } from '@client/base/request/send';
import { touchStickerOps } from '@client/contract/touchStickers';
import { Handler } from '@client/touch-stickers/contract/Handler';
import type { Result, Shop, Sticker, StickerDetails } from '@client/touch-stickers/contract/records';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { stickerLink } from './stickerLink';

/** This app binds stickers and opens their pages. It offers none of the package's other operations. */
export class TouchStickersHandler extends Handler {
  override bindTouchSticker(params: { code: string; shopId?: string }) {
    return send(touchStickerOps.bind, params);
  }

  /**
   * Resolves to an empty list without asking the server, so a caller gets a valid result.
   */
  override async loadStickerList(): Promise<Result<{ rows: Sticker[] }>> {
    return { data: { rows: [] } };
  }

  override loadDetails(params: { code: string }): Promise<Result<StickerDetails>> {
    return send(touchStickerOps.details, params);
  }

  override async loadShopList(): Promise<Shop[]> {
    // An answer without data becomes an empty list, so callers need no null check.
    const { data } = await send(touchStickerOps.unboundShops, {});
    return data?.rows ?? [];
  }

  override bindSuccessJump(code: string): void {
    master_navigate('WebView', { url: stickerLink(code) });
  }
}
