import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    TouchStickerBind: { code: string };
  }
}

export const touchStickerRoutes = defineRoutes({
  TouchStickerBind: notBuilt,
  TouchStickerDetails: notBuilt,
  TouchStickerShare: notBuilt,
  TouchStickerStat: notBuilt,
});
