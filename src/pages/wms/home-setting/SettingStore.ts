import { injectable } from '@client/base/container/storeContainer';
import { WMSMode } from '@client/contract/warehouse';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { HomeMenu } from '../home/HomeMenu';
import { HomeStore } from '../home/HomeStore';
import { configText, type HomeConfig } from '../home/homeConfig';

/** The arrangement of the warehouse home while it is edited. */
@injectable()
export class SettingStore {
  @observable loading = false;
  @observable.ref settingFormConfig: HomeConfig = { menus: [], showStatisticData: '1' };

  constructor(
    readonly bizParamsStore: BizParamsStore,
    readonly homeStore: HomeStore,
  ) {
    makeObservable(this);
  }

  /** Offers only the menus that fit the warehouse's mode. */
  @action setSettingFormConfig(config: Partial<HomeConfig>) {
    const wmsMode = this.bizParamsStore.isWmsMode() ? WMSMode.OPEN : WMSMode.CLOSE;
    const menus = (config.menus ?? []).filter(({ openMode }) => openMode?.includes(wmsMode));
    this.settingFormConfig = { ...this.settingFormConfig, ...config, menus };
  }

  getSaveHomePageParams(menus: readonly HomeMenu[]): string {
    const permitted = menus.filter(({ menuPermissionId }) =>
      this.homeStore.checkPermission(menuPermissionId),
    );
    return configText(this.settingFormConfig, permitted);
  }

  /** Whether nothing was changed, so that the page can be left without a question. */
  getAutoBackEnable(): boolean {
    const { homeStore } = this;
    const current = this.getSaveHomePageParams(this.settingFormConfig.menus);
    // Not the text on the server, which can hold menus that the user may no longer open.
    const old = homeStore.getSaveHomePageParams(homeStore.allMenus);
    kwlog(`currentConfig -> ${current}`);
    kwlog(`oldTds -> ${old}`);
    return current === old;
  }

  async saveHomePageData(tds: string): Promise<void> {
    runInAction(() => {
      this.loading = true;
    });
    try {
      await this.homeStore.saveHomePageData(tds);
      await this.homeStore.updateHomePageMenus();
    } finally {
      runInAction(() => {
        this.loading = false;
      });
    }
  }
}
