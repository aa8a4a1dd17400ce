/*
 * Gives four touch sticker routes the same parameter type and the same lazily imported screen.
 */
import type { BindScreenParams } from '@client/touch-stickers/contract/openBindScreen';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    TouchStickerBind: BindScreenParams;
    TouchStickerDetails: BindScreenParams;
    TouchStickerShare: BindScreenParams;
    TouchStickerStat: BindScreenParams;
  }
}

/**
 * The four names share this loader, so a change to the export it picks affects them all.
 */
const load = () =>
  import('@/pages/scan/touch-stickers/TouchStickerScreen').then((page) => page.TouchStickerScreen);

export const touchStickerRoutes = defineRoutes({
  TouchStickerBind: load,
  TouchStickerDetails: load,
  TouchStickerShare: load,
  TouchStickerStat: load,
});
