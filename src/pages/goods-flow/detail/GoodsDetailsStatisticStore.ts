import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { makeObservable, observable, runInAction } from 'mobx';
import { TabsViewPageStore } from '@/components/tabs-view-page/TabsViewPageStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { DetailTabKey } from './GoodsDetailsParams';

const TABS = [
  { key: 'detail', title: 'detail', right: permissionMap.goodsManage.detail },
  { key: 'statistic', title: 'statistics', right: permissionMap.goodsManage.statistics },
] as const;

/** The tabs of a style's page, and what they share. */
@injectable()
export class GoodsDetailsStatisticStore extends TabsViewPageStore {
  /** The style's provider, once the detail tab has loaded it. */
  @observable.ref dwItem: { dwid?: string; dwName?: string } = {};
  /** The statistics tab has been shown. It loads nothing before that. */
  hasInStatistical = false;

  constructor(readonly permissionSvc: PermissionSvc) {
    super();
    makeObservable(this);
    this.dataSource = [];
  }

  offerTabs(showTab?: readonly DetailTabKey[]): void {
    const tabs = TABS.filter(
      ({ key, right }) => this.permissionSvc.hasPermission(right.id) && (showTab?.includes(key) ?? true),
    ).map(({ key, title }) => ({ key, item: { title: i18n.t(title) } }));
    runInAction(() => {
      this.dataSource = tabs;
    });
  }
}
