import { container } from '@client/base/container/storeContainer';
import type { ReportParams } from '@/components/report/ReportParams';
import { FigureStore } from '@/components/shop-period/FigureStore';
import { OrientationStore } from '@/core/app/OrientationStore';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import type { PermissionSvc } from '@/core/params/PermissionSvc';
import type { UserStore } from '@/core/session/UserStore';
import type { TapTarget, TapTargets } from './TapTarget';

/** A section of the data tab, whose figures open reports. */
export abstract class SectionStore extends FigureStore {
  abstract readonly configData: TapTargets;

  constructor(
    userStore: UserStore,
    readonly permissionSvc: PermissionSvc,
  ) {
    super(userStore);
  }

  get screenOrient() {
    return container.resolve(OrientationStore).orientation;
  }

  /** The page behind a figure, with the section's period and shop as far as it takes them over. */
  linkOf(target: TapTarget): RouteLink {
    const params: ReportParams = {
      ...(target.date && { prodate1: this.startDate, prodate2: this.endDate }),
      ...(target.shop &&
        this.currentShopId && { shopId: this.currentShopId, shopName: this.currentShopName }),
      ...(target.tabMode && { tabMode: target.tabMode }),
    };
    const { screen, payLoad } = target;
    if (!Object.keys(params).length) return { screen, payLoad } as RouteLink;
    return { screen, payLoad: { ...payLoad, ...params, isFromStatistics: true } } as RouteLink;
  }
}
