/*
 * Holds the state of the classic customer page: the active tab, the statement store and everything
 * inherited for the customer. `load` gets the customer first, then starts the consumption figures
 * and sets up the statement with the customer's name.
 */
import { injectable } from '@client/base/container/storeContainer';
import { action, makeObservable, observable } from 'mobx';
import { CustomerApi } from '@/core/api/CustomerApi';
import { UserApi } from '@/core/api/UserApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { CustomerPageStore } from '../customer-info/CustomerPageStore';
import { StatementsStoreClassic } from '../statements/StatementsStoreClassic';
import { StatementsType } from '../statements/StatementsType';
import { setUpStatement } from '../statements/setUpStatement';

/**
 * The values are tab positions, so they must match the order of the tabs on the screen.
 */
export const ClassicTab = { customerInfo: 0, customSituation: 1, checkBill: 2 } as const;

@injectable()
export class CustomerInfoClassicStore extends CustomerPageStore {
  @observable activeTabIndex: number = ClassicTab.customerInfo;

  constructor(
    api: CustomerApi,
    userStore: UserStore,
    readonly statementsStore: StatementsStoreClassic,
    bizParamsStore: BizParamsStore,
    permissionSvc: PermissionSvc,
    userApi: UserApi,
  ) {
    super(api, userStore, userApi, bizParamsStore, permissionSvc, {
      allShops: '',
      onlyManagersChoose: true,
    });
    // Needed for the decorators of this class, such as `activeTabIndex`, to take effect.
    makeObservable(this);
  }

  async load(id: string): Promise<void> {
    // `loadCustomer` takes no argument, so the id has to be in place before it runs.
    this.id = id;
    await this.loadCustomer();
    // Not awaited, so the page can appear while the figures are still loading.
    void this.loadSituation();
    // Reloading the same customer leaves a statement already set up for this id alone. The set-up
    // comes after `loadCustomer` because it needs the name.
    if (this.statementsStore.id === id) return;
    setUpStatement(this.statementsStore, StatementsType.StatementsTypeCustomer, {
      id,
      name: this.customerItem?.nameshort,
    });
  }

  @action setActiveTabIndex(index: number): void {
    this.activeTabIndex = index;
  }
}
