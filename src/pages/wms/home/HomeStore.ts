import { singleton } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { Id } from '@client/contract/session';
import { AppMode } from '@client/contract/values';
import type { WarehouseHomeData, WorkStage, WorkTrace } from '@client/contract/warehouseHome';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { UserStore } from '@/core/session/UserStore';
import type { HomeMenu } from './HomeMenu';
import { arrange, configText, type HomeConfig, menusMissingIn, readConfig } from './homeConfig';
import { mayOpenTile, permittedMenus } from './permittedMenus';
import { WmsHomeApi } from './WmsHomeApi';
import { WorkStageApi } from './WorkStageApi';

export interface CurrentWorkStage extends Partial<WorkStage> {
  /** Why the last picking bill was recorded without a valid stage. */
  warn?: WorkTrace['warn'];
}

/** The tiles of the extended warehouse application's home, their counts, and the user's work stage. */
@singleton()
export class HomeStore {
  @observable loading = false;
  @observable.ref defaultConfig: HomeConfig = { menus: [], showStatisticData: '1' };
  /** The menus of the default configuration in the user's order, hidden ones included. */
  @observable.ref allMenus: HomeMenu[] = [];
  @observable.ref homePageData: WarehouseHomeData = {};
  @observable.ref currentWorkStage?: CurrentWorkStage;
  @observable.ref workStageLabels: WorkStage[] = [];

  /** Covers both queries and the save, since each returns or replaces the arrangement. */
  private readonly configRequests = new LatestRequest();
  /** The shop whose arrangement is shown. */
  private arrangedShopId?: Id;

  constructor(
    readonly permissionSvc: PermissionSvc,
    readonly userStore: UserStore,
    readonly bizParamsStore: BizParamsStore,
    readonly scanDataSvc: ScanDataSvc,
    private readonly homeApi: WmsHomeApi,
    private readonly workStageApi: WorkStageApi,
  ) {
    makeObservable(this);
    this.buildDefaultConfig();
  }

  @computed get homePageMenus(): HomeMenu[] {
    return this.allMenus.filter(({ showInMainPage }) => showInMainPage === '1');
  }

  checkPermission(menuPermissionId?: string | readonly string[]): boolean {
    const ids = menuPermissionId ? [menuPermissionId].flat() : [];
    return ids.every((id) => mayOpenTile(id, AppMode.WMS_PRO, this.permissionSvc));
  }

  /** Only what the user may open here, so that nothing counts as new on every load. */
  @action private buildDefaultConfig() {
    const menus = permittedMenus(AppMode.WMS_PRO, this.bizParamsStore, this.permissionSvc);
    this.defaultConfig = { ...this.defaultConfig, menus };
  }

  // The arrangement and the counts

  async loadHomePageData(silent = false): Promise<void> {
    if (!silent) this.setLoading(true);
    const { data, isLatest } = await this.loadMenus().finally(() => {
      if (!silent) this.setLoading(false);
    });
    // A repair must not overwrite an arrangement that was saved in the meantime.
    if (!isLatest()) return;

    const { menus } = this.defaultConfig;
    const added = menusMissingIn(menus, this.allMenus);
    if (!data.wmsHomePageConfig?.tds) kwlog('没有配置tds');
    else if (added.length > 0) kwlog(`有新的菜单 -> ${JSON.stringify(added)}`);
    else return;
    await this.saveHomePageData(this.getSaveHomePageParams([...this.allMenus, ...added]));
    await this.updateHomePageMenus();
  }

  /** Loads the arrangement, and then the counts without waiting for them. */
  async updateHomePageMenus(): Promise<WarehouseHomeData> {
    return (await this.loadMenus()).data;
  }

  async getAppHomePageData(): Promise<WarehouseHomeData> {
    return (await this.fetchHomeData(this.homeApi.getAppHomePageData)).data;
  }

  private async loadMenus() {
    const loaded = await this.fetchHomeData(this.homeApi.getAppHomePageConfig);
    setTimeout(() => this.getAppHomePageData().catch((error) => kwlog(`warehouse home: ${error}`)));
    return loaded;
  }

  private async fetchHomeData(request: (params: object) => Promise<{ data?: WarehouseHomeData }>) {
    const isLatest = this.configRequests.start();
    const shopId = this.userStore.user?.invid;
    const { data = {} } = await request({});
    if (isLatest()) {
      this.setConfigData(data);
      this.arrangedShopId = shopId;
    }
    return { data, isLatest };
  }

  @action setConfigData(data: WarehouseHomeData) {
    const saved = readConfig(data.wmsHomePageConfig?.tds);
    // The arrangement comes without counts, and first.
    this.homePageData = { ...this.homePageData, ...data };
    this.defaultConfig = { ...this.defaultConfig, showStatisticData: saved.showStatisticData ?? '1' };
    this.allMenus = arrange(this.defaultConfig.menus, saved.menus);
  }

  getSaveHomePageParams(menus: readonly HomeMenu[]): string {
    const permitted = menus.filter(({ menuPermissionId }) => this.checkPermission(menuPermissionId));
    return configText(this.defaultConfig, permitted);
  }

  async saveHomePageData(tds: string): Promise<void> {
    // A response that is still on its way holds the arrangement from before.
    this.configRequests.start();
    await this.homeApi.saveAppHomePageConfig({ jsonParam: { tds } });
  }

  async permissionHasChanged(): Promise<void> {
    await this.permissionSvc.loadPermissionIds(false);
    // A user who was moved to another warehouse has another arrangement there.
    if (this.userStore.user?.invid !== this.arrangedShopId) return this.shopChanged();
    this.buildDefaultConfig();
    const { menus } = this.defaultConfig;
    const kept = this.allMenus.filter((menu) => menusMissingIn([menu], menus).length === 0);
    await this.saveHomePageData(this.getSaveHomePageParams([...kept, ...menusMissingIn(menus, kept)]));
    await this.updateHomePageMenus();
  }

  /** Call after the user has moved to another warehouse. */
  async shopChanged(): Promise<void> {
    this.buildDefaultConfig();
    runInAction(() => {
      this.homePageData = {};
    });
    await this.loadHomePageData();
  }

  @action private setLoading(loading: boolean) {
    this.loading = loading;
  }

  // Work stages

  async loadCurrentWorkStage(): Promise<CurrentWorkStage | undefined> {
    const { data } = await this.workStageApi.getMyWorkStage();
    this.setCurrentWorkStage(data);
    return data;
  }

  async loadWorkStageLabels(): Promise<WorkStage[]> {
    const { data } = await this.workStageApi.workStageLabelList();
    const stages = data?.rows ?? [];
    this.setWorkStageLabels(stages);
    return stages;
  }

  async switchWorkStage(labelId: string): Promise<CurrentWorkStage | undefined> {
    await this.workStageApi.setMyWorkStage(labelId);
    return this.loadCurrentWorkStage();
  }

  /** Records a picking bill in the user's work stage. */
  async recordWorkTrace(pickingBillId: number): Promise<WorkTrace | undefined> {
    const { data } = await this.workStageApi.recordWorkTrace(pickingBillId);
    if (data?.warn) {
      const { labelId, labelName, warn } = data;
      this.setCurrentWorkStage({ labelId, labelName, warn });
    }
    return data;
  }

  @action setCurrentWorkStage(stage: CurrentWorkStage | undefined) {
    this.currentWorkStage = stage;
  }

  @action setWorkStageLabels(labels: WorkStage[]) {
    this.workStageLabels = labels;
  }
}
