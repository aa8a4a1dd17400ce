import { getNetworkConfig } from '@client/base/config/networkConfig';
import { container, singleton } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { PermissionData } from '@client/contract/session';
import { AppMode } from '@client/contract/values';
import { action, makeObservable, observable } from 'mobx';
import { AppStore } from '@/core/app/AppStore';
import { CacheSvc } from '@/core/session/CacheSvc';
import { userFields, withoutSessionIds } from '@/core/session/User';
import { UserStore } from '@/core/session/UserStore';

/** What the logged-in user may do. */
@singleton()
export class PermissionSvc {
  @observable.ref permissionIds: string[] = [];

  constructor(
    readonly userStore: UserStore,
    private readonly cacheSvc: CacheSvc,
    readonly appStore: AppStore,
  ) {
    makeObservable(this);
  }

  async loadPermissionIds(cached = false): Promise<void> {
    this.onGetPermissionData(
      await this.cacheSvc.loadUserPermissionIds({}, this.onGetPermissionData, !cached),
    );
  }

  @action.bound onGetPermissionData(data: PermissionData) {
    const { userStore, appStore } = this;
    // Clear the old permissions, so that revoked ones don't survive the merge.
    const before = { ...userStore.user, powerids: undefined };
    const user = { ...before, ...userFields(data), sessionid: before.sessionid };
    userStore.user = user;
    userStore._shopId = user.invid;
    userStore.saveLastUserMessage(user);
    appStore.setAccessAppMode(
      appStore.loginMode === AppMode.VEK ? String(user.newLoginMode ?? AppMode.VEK) : AppMode.WMS_PRO,
    );
    kwlog(`${i18n.t('userDetailsSavedPrefix')}${JSON.stringify(withoutSessionIds(user))}`);
    this.permissionIds = user.powerids ? user.powerids.split(',') : [];
  }

  /** The extended warehouse application and the edition with device type "9" have their own ids. */
  hasPermission(id: string): boolean {
    const edition = getNetworkConfig().deviceType === '9' ? `${id}_pro` : id;
    const isOfWarehouse = id.startsWith('wms');
    return this.permissionIds.includes(this.appStore.isVavUzo && !isOfWarehouse ? `wms${id}` : edition);
  }

  hasAnyPermission(ids: string | readonly string[]): boolean {
    return [ids].flat().some((id) => this.hasPermission(id));
  }
}

// Registered by name for `UserStore`, which this service depends on, to avoid an import cycle.
container.register('PermissionSvc', { useFactory: () => container.resolve(PermissionSvc) });
