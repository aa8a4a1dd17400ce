import { injectable } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { send } from '@client/base/request/send';
import type { Id } from '@client/contract/session';
import { userDataOps } from '@client/contract/userData';
import { ReservePickedBill, WMSMode } from '@client/contract/warehouse';
import { GlobalData } from '@client/vek-component/provider/GlobalData';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { loadParams } from '../loadParams';

export interface Warehouse {
  id: Id;
  name: string;
}

export type HomeTab = 'waiting' | 'pending' | 'shipped';

const CODES = [
  'wms_mode',
  'wms_reserve_picked_bill',
  'sales_deliver_separate_mode',
  'wms_picking_order_page_default_fold',
  'sales_deliver_separate_allow_order',
  'sales_bill_seperate_order_deliver_model',
] as const;

/** The warehouse that the package works on, with its settings and the user's rights. */
@injectable()
export class VEKWMSViewStore {
  /** Undefined until the settings of the first warehouse have loaded. */
  @observable.ref currentInv?: Warehouse;
  /** Goods lie on locations. */
  @observable isWmsMode = false;
  /** Sales bills owe their goods until they are delivered. */
  @observable isSaleSeparate = false;
  /** Where deliveries are separate, orders can be picked too. */
  @observable allowOrderSwitch = false;
  /** The styles of the waiting list start folded. */
  @observable defaultFold = false;
  @observable reservePickedBill?: ReservePickedBill;
  @observable.ref userPowerIds: ReadonlySet<string> = new Set();
  @observable tabMode: HomeTab = 'waiting';

  private readonly requests = new LatestRequest();

  constructor() {
    makeObservable(this);
  }

  @action setTabMode(key: HomeTab) {
    this.tabMode = key;
  }

  /** Switches to a warehouse once its settings are there. After a failure the former one stays. */
  async setCurrentInv(inv: Warehouse): Promise<void> {
    const isLatest = this.requests.start();
    const [params, userPowerIds] = await Promise.all([
      loadParams(CODES, inv.id),
      this.loadUserUserPermission(),
    ]);
    if (!isLatest()) return;
    runInAction(() => {
      this.currentInv = inv;
      this.isWmsMode = params.wms_mode === WMSMode.OPEN;
      this.isSaleSeparate = params.sales_deliver_separate_mode === '1';
      this.allowOrderSwitch =
        params.sales_deliver_separate_allow_order === '1' &&
        params.sales_bill_seperate_order_deliver_model !== '1';
      this.defaultFold = params.wms_picking_order_page_default_fold === '1';
      this.reservePickedBill = params.wms_reserve_picked_bill as ReservePickedBill | undefined;
      this.userPowerIds = userPowerIds;
    });
  }

  async loadUserUserPermission(): Promise<ReadonlySet<string>> {
    const { powerids = '' } = await send(userDataOps.permissions, {});
    return new Set(powerids.split(','));
  }

  /** The warehouse application has its own ids. */
  hasPermission(id: string): boolean {
    return this.userPowerIds.has(GlobalData.provider?.appName === 'vavuzo' ? `wms${id}` : id);
  }
}
