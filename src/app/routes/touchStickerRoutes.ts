import { notBuilt, type RouteTable } from './route';

export const touchStickerRoutes = {
  TouchStickerDetails: notBuilt,
  TouchStickerShare: notBuilt,
  TouchStickerStat: notBuilt,
} satisfies RouteTable;
