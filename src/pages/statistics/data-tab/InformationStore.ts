/*
 * Holds which inner tab is active and works out which tabs the user may open, leaving out a tab
 * whose permission is missing.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { action, computed, makeObservable, observable } from 'mobx';
import { PermissionSvc } from '@/core/params/PermissionSvc';

const { t } = i18n;
const statistics = permissionMap.statistics.id;

/** The inner tabs of the data tab. */
@injectable()
export class InformationStore {
  /**
   * A position in tabItems after the filter, not in the full list, so the same number can mean
   * another tab for a user with other permissions.
   */
  @observable activeIndex = 0;

  constructor(private readonly permissionSvc: PermissionSvc) {
    makeObservable(this);
  }

  @computed get tabItems() {
    const tabs = [
      { key: 'statistics', item: { title: t('statistics'), id: statistics } },
      { key: 'analysis', item: { title: t('analysis'), id: '' } },
    ];
    return tabs.filter(({ item: { id } }) => !id || this.permissionSvc.hasPermission(id));
  }

  @action setActiveIndex(index: number): void {
    this.activeIndex = index;
  }
}
