import { injectable } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { AuthorisedMobile } from '@client/contract/accountSets';
import { AuthType } from '@client/contract/values';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { AuthCodeApi } from './AuthCodeApi';

const { t } = i18n;

/** The authorised mobiles of one kind, and how many there are of each. */
@injectable()
export class AuthcodeStore {
  static readonly moduleName: string = 'authcode';

  /** The mobile number shown on the detail page. */
  @observable.ref currentItem?: AuthorisedMobile;
  @observable.ref rowsMap: ReadonlyMap<string, AuthorisedMobile> = new Map();
  /** How many of the kind are linked to an account set. */
  @observable authedCount = 0;
  @observable authType = AuthType.AuthTypeMain;
  @observable.ref private totals?: { main: number; sub: number };
  private readonly lists = new LatestRequest();

  constructor(private readonly api: AuthCodeApi) {
    makeObservable(this);
  }

  @computed get sections(): AuthorisedMobile[] {
    return [...this.rowsMap.values()];
  }

  /** The tabs. They show no counts until both have loaded. */
  get dataSource() {
    const tab = (key: string, title: string, total?: number) => ({
      key,
      item: { title: total === undefined ? title : i18n.t('labelCount', { label: title, count: total }) },
    });
    return [tab('1', t('mainAccounts'), this.totals?.main), tab('2', t('subAccounts'), this.totals?.sub)];
  }

  @action setAuthType(authType: AuthType) {
    this.authType = authType;
  }

  @action setCurrentItem(item: AuthorisedMobile) {
    this.currentItem = item;
  }

  async loadAuthList(): Promise<void> {
    const isLatest = this.lists.start();
    const { data } = await this.api.findAuthList({ authType: this.authType });
    if (!isLatest()) return;
    runInAction(() => {
      this.rowsMap = new Map(data?.rows?.map((row) => [row.mobile, row]));
      this.authedCount = data?.bindingCount ?? 0;
      if (this.currentItem) this.currentItem = this.rowsMap.get(this.currentItem.mobile);
    });
  }

  /** Never rejects. The tabs are updated only if both counts load. */
  async loadAuthCount(): Promise<void> {
    const count = async (authType: AuthType) =>
      (await this.api.findAuthList({ authType })).data?.totalCount ?? 0;
    try {
      const main = await count(AuthType.AuthTypeMain);
      const sub = await count(AuthType.AuthTypeSub);
      runInAction(() => {
        this.totals = { main, sub };
      });
    } catch (error) {
      kwlog(`authorised mobiles not counted: ${(error as Error).message}`);
    }
  }

  /** Removes the mobile number from an account set. */
  async delRelateAccountSet(mobile: string, { epid }: { epid: string }): Promise<void> {
    await this.api.delRelateAccountSet({ mobile, epid });
    runInAction(() => {
      this.rowsMap = new Map([...this.rowsMap].filter(([key]) => key !== mobile));
    });
    EventBus.emit(EventTypes.AuthCodeChangedEvent);
  }
}

/** The variant for the professional edition, whose pages share a separate store. */
@injectable()
export class AuthcodeProStore extends AuthcodeStore {
  static override readonly moduleName = 'authcodePro';

  constructor(api: AuthCodeApi) {
    super(api);
  }
}
