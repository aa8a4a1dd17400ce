import { accountRoutes } from './accountRoutes';
import { balanceRoutes } from './balanceRoutes';
import { baseDataRoutes } from './baseDataRoutes';
import { billRoutes } from './billRoutes';
import { commissionRoutes } from './commissionRoutes';
import { customerRoutes } from './customerRoutes';
import { deliveryRoutes } from './deliveryRoutes';
import { financeRoutes } from './financeRoutes';
import { goodsRoutes } from './goodsRoutes';
import { homeRoutes } from './homeRoutes';
import { logisticsRoutes } from './logisticsRoutes';
import { organisationRoutes } from './organisationRoutes';
import { partnerRoutes } from './partnerRoutes';
import { positionRoutes } from './positionRoutes';
import { printRoutes } from './printRoutes';
import { purchaseRoutes } from './purchaseRoutes';
import { reportRoutes } from './reportRoutes';
import { returnNoticeRoutes } from './returnNoticeRoutes';
import { joinRoutes } from './route';
import { saleRoutes } from './saleRoutes';
import { scanRoutes } from './scanRoutes';
import { settingRoutes } from './settingRoutes';
import { stockRoutes } from './stockRoutes';
import { touchStickerRoutes } from './touchStickerRoutes';
import { warehouseProRoutes } from './warehouseProRoutes';
import { warehouseRoutes } from './warehouseRoutes';

/** Every page of the main push stack by its route name, area by area; the warehouse pages come last. */
export const mainRoutes = joinRoutes([
  homeRoutes,
  accountRoutes,
  settingRoutes,
  saleRoutes,
  billRoutes,
  deliveryRoutes,
  logisticsRoutes,
  purchaseRoutes,
  partnerRoutes,
  stockRoutes,
  returnNoticeRoutes,
  goodsRoutes,
  customerRoutes,
  financeRoutes,
  balanceRoutes,
  reportRoutes,
  baseDataRoutes,
  organisationRoutes,
  positionRoutes,
  commissionRoutes,
  printRoutes,
  scanRoutes,
  touchStickerRoutes,
  warehouseRoutes,
  warehouseProRoutes,
]);
