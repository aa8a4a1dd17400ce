import { injectable } from '@client/base/container/storeContainer';
import { localStorage } from '@client/base/storage/localStorage';
import { action, makeObservable, observable } from 'mobx';

const KEY = 'customerExportSettingKey';

/** Whether a statement button opens the export form instead of the bill flow. Undefined until the user chooses. */
export const loadExportSetting = (): Promise<boolean | undefined> =>
  localStorage.load<unknown>({ key: KEY }).then(Boolean, () => undefined);

@injectable()
export class CustomerSettingStore {
  @observable opensExport = true;

  constructor() {
    makeObservable(this);
  }

  async load(): Promise<void> {
    this.choose((await loadExportSetting()) ?? true);
  }

  @action choose(opensExport: boolean): void {
    this.opensExport = opensExport;
  }

  save(): Promise<void> {
    return localStorage.save({ key: KEY, data: this.opensExport });
  }
}
