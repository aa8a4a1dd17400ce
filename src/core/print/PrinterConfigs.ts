import { singleton } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { ConfigScene, type PrinterConfig } from '@client/contract/printerConfig';
import { makeObservable, observable, runInAction } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { PrintApi } from './PrintApi';

/** This device's printer configurations: the one list behind the print services and the printer settings. */
@singleton()
export class PrinterConfigs {
  /** Undefined until the first load. */
  @observable.ref list?: readonly PrinterConfig[] = undefined;
  private readonly loads = new LatestRequest();

  constructor(
    private readonly printApi: PrintApi,
    private readonly userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    makeObservable(this);
  }

  /** Rejects and keeps the previous list if the request fails or a row is damaged. */
  async load(): Promise<void> {
    const isLatest = this.loads.start();
    const { code, data } = await this.printApi.getPrintConfig({
      clientDeviceNo: this.clientDeviceNo,
      flag: 1,
      pageSize: 1000,
    });
    // An overtaken response is still better than no list for the caller that waits for it.
    if (Number(code) !== 0 || (this.list && !isLatest())) return;
    const list = (data?.rows ?? []).map(
      (row): PrinterConfig => ({ ...row, params: row.params ? JSON.parse(row.params) : undefined }),
    );
    runInAction(() => {
      this.list = list;
    });
  }

  /** Creates a configuration without an id and updates one with an id. Does not reload the list. */
  async save(config: PrinterConfig): Promise<void> {
    const { multiplePrint, clientDeviceNo } = this;
    const labels = multiplePrint === 1 && config.scene === ConfigScene.barcode && { multipleLabelPrint: 1 };
    await this.printApi.savePrintConfig({
      multiplePrint,
      ...labels,
      jsonParam: { ...config, clientDeviceNo, ...labels },
    });
  }

  async remove(id: number): Promise<void> {
    const { multiplePrint, clientDeviceNo } = this;
    await this.printApi.savePrintConfig({ multiplePrint, jsonParam: { id, clientDeviceNo, flag: '-1' } });
    // The configuration is gone, even if the reload fails.
    runInAction(() => {
      this.list = this.list?.filter((config) => config.id !== id);
    });
    await this.load().catch((error) => kwlog(`获取打印配置失败 ${error}`));
  }

  private get clientDeviceNo() {
    return this.userStore.user?.mac;
  }

  private get multiplePrint() {
    return this.bizParamsStore.printerNumIsUnlimited === '1' ? 1 : 0;
  }
}
