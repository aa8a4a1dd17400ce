/*
 * Declares the return-notice pages, two lists and two forms, and gives each a loader that imports
 * its screen on demand. The lists take no parameters, while both forms can be opened with or
 * without them.
 */
import type { ReturnGoodsNotiParams } from '@/pages/return-notices/provider/ReturnGoodsNotiParams';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    /** The notices to providers. */
    FactoryReturnNoti: undefined;
    ReturnGoodsNotiForm: ReturnGoodsNotiParams | undefined;
    /** Without `id`, a new notice. */
    SaleReturnGoodsNotiForm: { id?: string } | undefined;
    /** The notices from customers. */
    SaleReturnNoti: undefined;
  }
}

export const returnNoticeRoutes = defineRoutes({
  // `stockRoutes.ts` declares this name as well, but the loader is only here. Adding a second one
  // there would make `joinRoutes` reject the two tables as duplicates.
  FactoryReturnNoti: () =>
    import('@/pages/return-notices/lists/FactoryReturnNotiScreen').then(
      (page) => page.FactoryReturnNotiScreen,
    ),
  ReturnGoodsNotiForm: () =>
    import('@/pages/return-notices/provider/ReturnGoodsNotiFormScreen').then(
      (page) => page.ReturnGoodsNotiFormScreen,
    ),
  SaleReturnGoodsNotiForm: () =>
    import('@/pages/return-notices/customer/SaleReturnGoodsNotiFormScreen').then(
      (page) => page.SaleReturnGoodsNotiFormScreen,
    ),
  SaleReturnNoti: () =>
    import('@/pages/return-notices/lists/SaleReturnNotiScreen').then((page) => page.SaleReturnNotiScreen),
});
