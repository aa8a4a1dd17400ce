/*
 * Joins the samples of all areas into one table keyed by route name, and works out which
 * registered routes have none. The area tables are spread in turn, so if two held the same route,
 * the later one would silently replace the earlier. A new area therefore has to be imported and
 * spread here, or its routes show up in `routesWithoutSample`.
 */
import { allRoutes } from '../../src/app/routes/allRoutes';
import { accountSamples } from './accountSamples';
import { balanceSamples } from './balanceSamples';
import { baseDataSamples } from './baseDataSamples';
import { billSamples } from './billSamples';
import { commissionSamples } from './commissionSamples';
import { customerSamples } from './customerSamples';
import { deliverySamples } from './deliverySamples';
import { financeSamples } from './financeSamples';
import { goodsSamples } from './goodsSamples';
import { homeSamples } from './homeSamples';
import { launchSamples } from './launchSamples';
import { logisticsSamples } from './logisticsSamples';
import { organisationSamples } from './organisationSamples';
import { partnerSamples } from './partnerSamples';
import { positionSamples } from './positionSamples';
import { printSamples } from './printSamples';
import { purchaseSamples } from './purchaseSamples';
import type { RouteSamples } from './RouteSample';
import { reportSamples } from './reportSamples';
import { returnNoticeSamples } from './returnNoticeSamples';
import { saleSamples } from './saleSamples';
import { scanSamples } from './scanSamples';
import { settingSamples } from './settingSamples';
import { stockSamples } from './stockSamples';
import { tabSamples } from './tabSamples';
import { touchStickerSamples } from './touchStickerSamples';
import { warehouseProSamples } from './warehouseProSamples';
import { warehouseSamples } from './warehouseSamples';

/**
 * How the tests in `everyRoute` open each route, as the user that `everyRoute/users.ts` names. Each table of
 * `src/app/routes` has its own file.
 */
export const routeSamples: RouteSamples = {
  ...accountSamples,
  ...balanceSamples,
  ...baseDataSamples,
  ...billSamples,
  ...commissionSamples,
  ...deliverySamples,
  ...financeSamples,
  ...partnerSamples,
  ...stockSamples,
  ...returnNoticeSamples,
  ...customerSamples,
  ...goodsSamples,
  ...homeSamples,
  ...launchSamples,
  ...logisticsSamples,
  ...organisationSamples,
  ...positionSamples,
  ...printSamples,
  ...purchaseSamples,
  ...reportSamples,
  ...saleSamples,
  ...scanSamples,
  ...settingSamples,
  ...tabSamples,
  ...touchStickerSamples,
  ...warehouseSamples,
  ...warehouseProSamples,
};

/**
 * Worked out once, when the module loads. Only the presence of the key counts: `GoodsList: {}` is
 * a sample although it holds no params, whereas a route that has no key is listed. The check runs
 * one way, so a sample whose route is not in `allRoutes` does not appear here.
 */
export const routesWithoutSample = Object.keys(allRoutes).filter((name) => !(name in routeSamples));
