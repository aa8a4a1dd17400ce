import { defineRoutes, notBuilt } from './route';

export const touchStickerRoutes = defineRoutes({
  TouchStickerDetails: notBuilt,
  TouchStickerShare: notBuilt,
  TouchStickerStat: notBuilt,
});
