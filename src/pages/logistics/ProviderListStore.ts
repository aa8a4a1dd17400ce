import { injectable } from '@client/base/container/storeContainer';
import { isNumber } from '@client/base/storage/shapes';
import type { LogisticsProvider } from '@client/contract/logistics';
import { makeObservable, observable, runInAction } from 'mobx';
import { loadOwn, saveOwn } from '@/core/session/ownStored';
import { LogisticsSvc } from './LogisticsSvc';

const SWITCH_KEY = 'logisticsProviderSwitch';

/** Stands for no company. */
const NONE: LogisticsProvider = { name: '', providerId: '', logo: '', customerType: '' };

/** The logistics companies that take orders. */
@injectable()
export class ProviderListStore {
  @observable.ref list: readonly LogisticsProvider[] = [];
  /** 1: only the companies that the shop has a contract with. The user's choice is kept. */
  @observable switch = 0;

  constructor(private readonly svc: LogisticsSvc) {
    makeObservable(this);
  }

  async start(): Promise<void> {
    const kept = await loadOwn(SWITCH_KEY, isNumber);
    if (kept) runInAction(() => (this.switch = kept));
    await this.load();
  }

  async load(): Promise<void> {
    const providers = await this.svc.getProviderList(this.switch);
    runInAction(() => {
      this.list = [NONE, ...providers];
    });
  }

  /** After a failure the switch goes back. */
  async setSwitch(value: number): Promise<void> {
    const before = this.switch;
    runInAction(() => (this.switch = value));
    try {
      await this.load();
      await saveOwn(SWITCH_KEY, value);
    } catch (error) {
      runInAction(() => (this.switch = before));
      throw error;
    }
  }
}
