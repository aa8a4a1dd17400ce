/*
 * Answers what the settings menu may show and does the work behind its version and cache rows. The
 * getters read the user store and the permission service afresh and keep no copy, so they follow a
 * change of account or rights.
 */
import { injectable } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { deviceInfo } from '@client/platform/device';
import { stringUtil } from '@client/vek-component/util/stringUtil';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { clearAppCache } from '@/core/sync/clearAppCache';
import { SettingApi } from './SettingApi';

@injectable()
export class SettingScreenStore {
  constructor(
    readonly userStore: UserStore,
    private readonly permissionSvc: PermissionSvc,
    private readonly api: SettingApi,
    private readonly dbSyncSvc: DBSyncSvc,
  ) {}

  get epList() {
    return this.userStore.epList;
  }

  /**
   * With a single account set there is nothing to switch to, and outside the pro product mode the
   * row stays hidden however many there are.
   */
  get canSwitchAccountSet(): boolean {
    return this.epList.length > 1 && this.userStore.isProProductMode;
  }

  get canChangeParams(): boolean {
    return this.permissionSvc.hasPermission(permissionMap.settings.systemParams.id);
  }

  loadLatestVersion() {
    return this.api.fetchLatestVersion();
  }

  /** False also when the check fails. */
  async isLatestVersion(): Promise<boolean> {
    const installed = deviceInfo.appVersion;
    // The request is inside the `try`, so a rejection is logged and ends in false, and callers
    // need no catch of their own.
    try {
      const latest = (await this.loadLatestVersion()).data?.version;
      // Only a result of 1, meaning that `latest` is newer, gives false. If both are the same
      // version, the answer is true.
      if (latest && installed) return stringUtil.compareVersion(latest, installed) !== 1;
      kwlog(`版本号获取失败${installed},${latest}`);
    } catch (error) {
      kwlog(`版本号请求失败${(error as Error).message}`);
    }
    return false;
  }

  clearCache(): Promise<void> {
    return clearAppCache(this.dbSyncSvc);
  }
}
