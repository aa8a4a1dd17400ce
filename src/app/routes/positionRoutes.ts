/*
 * Gives the position list, the position editor and the data rights page their route names,
 * parameter types and loaders, which import a page on demand.
 */
import type { Id } from '@client/contract/session';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    PositionEdit: { id: Id; name?: string };
    PositionList: undefined;
    /**
     * The role is passed as `roleId`, whereas `PositionEdit` calls its key `id`, so the parameters
     * can't be forwarded unchanged.
     */
    RecordPremissions: { roleId: Id; name?: string };
  }
}

export const positionRoutes = defineRoutes({
  PositionEdit: () =>
    import('@/pages/mine/position/PositionEditScreen').then((page) => page.PositionEditScreen),
  PositionList: () =>
    import('@/pages/mine/position/PositionListScreen').then((page) => page.PositionListScreen),
  RecordPremissions: () =>
    import('@/pages/mine/position/data-rights/RecordPremissionsScreen').then(
      (page) => page.RecordPremissionsScreen,
    ),
});
