import { injectable } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { permissionMap } from '@client/contract/permissions';
import { type Backlog, BacklogMark } from '@client/contract/tasks';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { computed, makeObservable, observable, runInAction } from 'mobx';
import { TaskApi } from '@/core/api/TaskApi';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';

export interface TaskItem {
  key: keyof typeof BacklogMark;
  /** Text keys. */
  title: string;
  subtitle: string;
  icon: GlyphName;
  /** 0: nothing is left to do. */
  count: number;
  link: RouteLink;
}

type TaskRow = Omit<TaskItem, 'count'> & { right: { id: string } };

const { basicMessage, goodsManage, purchase, sale, saleOrder, sendGoods } = permissionMap;

@injectable()
export class TaskScreenStore {
  /** Undefined until the first response. */
  @observable.ref backlog?: Backlog = undefined;
  @observable headerRefreshing = false;
  @observable hasFailed = false;
  private readonly latest = new LatestRequest();

  constructor(
    private readonly taskApi: TaskApi,
    private readonly permissionSvc: PermissionSvc,
    readonly userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    makeObservable(this);
  }

  @computed get goodsData(): TaskItem[] {
    const right = goodsManage.checkInv;
    return this.itemsOf([
      {
        key: 'lowStock',
        title: 'p2a5zil',
        subtitle: '_task.lowStockHint',
        icon: 'warning',
        right,
        link: { screen: 'StockOut' },
      },
      {
        key: 'overStock',
        title: 'pmkcvdr',
        subtitle: '_task.overStockHint',
        icon: 'warehouse',
        right,
        link: { screen: 'StockIn' },
      },
    ]);
  }

  @computed get customerData(): TaskItem[] {
    const { detail, info } = basicMessage.customer;
    const [next] = this.backlog?.birthday ?? [];
    const list: RouteLink = { screen: 'CustomerList' };
    return this.itemsOf([
      {
        key: 'debtors',
        title: '_statistics.oweCustomer',
        subtitle: '_task.debtHint',
        icon: 'money',
        right: detail,
        link: list,
      },
      {
        key: 'birthday',
        title: '_partner.birthday',
        subtitle: '_task.birthdayHint',
        icon: 'customer',
        right: info,
        link: next ? { screen: 'CustomerInfoNew2', payLoad: { id: next.id } } : list,
      },
    ]);
  }

  @computed get pendingBillData(): TaskItem[] {
    const held = { subtitle: '_task.heldHint' };
    return this.itemsOf([
      {
        ...held,
        key: 'pendingSales',
        title: '_home.heldSales',
        icon: 'bill',
        right: sale.pending,
        link: { screen: 'SalePendingBillList' },
      },
      {
        ...held,
        key: 'pendingOrders',
        title: '_home.heldOrders',
        icon: 'calendar',
        right: saleOrder.pending,
        link: { screen: 'SaleOrderPendingBillList' },
      },
      {
        ...held,
        key: 'pendingPurchases',
        title: '_home.heldPurchases',
        icon: 'supplier',
        right: purchase.pending,
        link: { screen: 'PurchasePendingBillList' },
      },
    ]);
  }

  @computed get orderData(): TaskItem[] {
    const screen = this.bizParamsStore.getCurrentDeliverModeRoute();
    // The list of orders would otherwise start with today's only.
    const payLoad = { defaultValue: { dateStart: '', dateEnd: '' } };
    return this.itemsOf([
      {
        key: 'openOrders',
        title: 'toBeDelivered',
        subtitle: '_task.openOrdersHint',
        icon: 'truck',
        right: this.bizParamsStore.getUseSaleSeparate() ? sendGoods : sale.byOrder,
        link: screen === 'SaleBillByOrderList' ? { screen, payLoad } : { screen },
      },
      {
        key: 'orderShortages',
        title: 'orderShortages',
        subtitle: '_task.shortagesHint',
        icon: 'parcel',
        right: saleOrder.detail,
        link: { screen: 'SaleOrderByStockoutQueryList' },
      },
    ]);
  }

  /** The groups that the user may see. `title` is a text key. */
  @computed get sections(): { title: string; items: TaskItem[] }[] {
    return [
      { title: 'goods', items: this.goodsData },
      { title: 'customerListTitle', items: this.customerData },
      { title: '_billing.pendingBill', items: this.pendingBillData },
      { title: '_home.saleOrders', items: this.orderData },
    ].filter(({ items }) => items.length > 0);
  }

  @computed get items(): TaskItem[] {
    return this.sections.flatMap(({ items }) => items);
  }

  /** Asks only for what the user may see. After a failure the earlier counts stay. */
  async load({ isPulled = false } = {}): Promise<void> {
    const isLatest = this.latest.start();
    const needsMark = this.items.reduce((mark, { key }) => mark | BacklogMark[key], 0);
    this.update({ headerRefreshing: isPulled, hasFailed: false });
    try {
      const { data = {} } = await this.taskApi.loadTaskData({ needsMark });
      if (isLatest()) this.update({ backlog: data, headerRefreshing: false });
    } catch (error) {
      if (!isLatest()) return;
      this.update({ headerRefreshing: false, hasFailed: true });
      throw error;
    }
  }

  private update(state: Partial<Pick<TaskScreenStore, 'backlog' | 'headerRefreshing' | 'hasFailed'>>) {
    runInAction(() => Object.assign(this, state));
  }

  private itemsOf(rows: TaskRow[]): TaskItem[] {
    return rows
      .filter(({ right }) => this.permissionSvc.hasPermission(right.id))
      .map((row) => {
        const group = this.backlog?.[row.key] ?? 0;
        return { ...row, count: Array.isArray(group) ? group.length : Number(group) };
      });
  }
}
