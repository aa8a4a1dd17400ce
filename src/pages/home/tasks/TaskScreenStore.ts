/*
 * Builds the sections of open tasks from fixed rows, the user's permissions and the counts of the
 * server. The computed lists pass their rows through itemsOf, which drops what the user may not
 * see and fills in the counts; sections and items are derived from them. load goes the other way:
 * it reads the visible items to decide what to ask for, and stores the answer in backlog, from
 * which the counts are computed again. Before the first answer the items therefore exist with a
 * count of 0.
 */
import { injectable } from '@client/base/container/storeContainer';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { permissionMap } from '@client/contract/permissions';
import { type BacklogCount, BacklogMark, type Birthday } from '@client/contract/tasks';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { computed, makeObservable, observable, runInAction } from 'mobx';
import { TaskApi } from '@/core/api/TaskApi';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { birthdaysOf } from './birthdaysOf';

interface TaskSection {
  title: TextKey;
  items: TaskItem[];
}

export interface TaskItem {
  key: keyof typeof BacklogMark;
  title: TextKey;
  subtitle: TextKey;
  icon: GlyphName;
  /** 0: nothing is left to do. */
  count: number;
  /** With several, the user chooses one by its label. */
  links: (RouteLink & { label?: string })[];
}

/**
 * The counts are optional because the request names just the permitted ones. The birthdays are a
 * checked list, so a reader needs no test for undefined inside a loaded backlog.
 */
interface ShownBacklog extends Partial<Record<BacklogCount, number>> {
  birthday: Birthday[];
}

/**
 * A row before its count is known. right and isHidden decide whether itemsOf lets it through.
 */
type TaskRow = Omit<TaskItem, 'count'> & { right: { id: string }; isHidden?: boolean };

const { basicMessage, goodsManage, purchase, sale, saleOrder } = permissionMap;

@injectable()
export class TaskScreenStore {
  /** Undefined until the first response. */
  @observable.struct backlog?: ShownBacklog = undefined;
  @observable headerRefreshing = false;
  @observable hasFailed = false;
  private readonly latest = new LatestRequest();

  constructor(
    private readonly taskApi: TaskApi,
    private readonly permissionSvc: PermissionSvc,
    readonly userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    // MobX needs this call for the observable and computed decorators of the class to take effect.
    makeObservable(this);
  }

  @computed get goodsData(): TaskItem[] {
    const right = goodsManage.checkInv;
    return this.itemsOf([
      {
        key: 'lowStock',
        title: 'lowStock',
        subtitle: '_task.lowStockHint',
        icon: 'warning',
        right,
        links: [{ screen: 'StockOut' }],
      },
      {
        key: 'overStock',
        title: 'overstock',
        subtitle: '_task.overStockHint',
        icon: 'warehouse',
        right,
        links: [{ screen: 'StockIn' }],
      },
    ]);
  }

  @computed get customerData(): TaskItem[] {
    // The two rows hang on different rights, so a user may see one without the other. Birthday
    // links are made from the loaded backlog, one per customer; slice(5) cuts '2026-03-04' to
    // '03-04' for the label.
    const { detail, info } = basicMessage.customer;
    return this.itemsOf([
      {
        key: 'debtors',
        title: '_statistics.oweCustomer',
        subtitle: '_task.debtHint',
        icon: 'money',
        right: detail,
        isHidden: !this.bizParamsStore.hasCustomerBalance(),
        links: [{ screen: 'CustomerList', payLoad: { debtorsOnly: true } }],
      },
      {
        key: 'birthday',
        title: '_task.birthdays',
        subtitle: '_task.birthdayHint',
        icon: 'customer',
        right: info,
        links: (this.backlog?.birthday ?? []).map(({ id, name, date }) => ({
          screen: 'CustomerInfoNew2',
          payLoad: { id },
          label: joinTexts([date.slice(5), name], '  '),
        })),
      },
    ]);
  }

  @computed get pendingBillData(): TaskItem[] {
    // as const keeps the hint a literal, which the TextKey type of subtitle requires once it is
    // spread into the rows.
    const held = { subtitle: '_task.heldHint' } as const;
    return this.itemsOf([
      {
        ...held,
        key: 'pendingSales',
        title: '_home.heldSales',
        icon: 'bill',
        right: sale.pending,
        links: [{ screen: 'SalePendingBillList' }],
      },
      {
        ...held,
        key: 'pendingOrders',
        title: '_home.heldOrders',
        icon: 'calendar',
        right: saleOrder.pending,
        links: [{ screen: 'SaleOrderPendingBillList' }],
      },
      {
        ...held,
        key: 'pendingPurchases',
        title: '_home.heldPurchases',
        icon: 'supplier',
        right: purchase.pending,
        links: [{ screen: 'PurchasePendingBillList' }],
      },
    ]);
  }

  @computed get orderData(): TaskItem[] {
    return this.itemsOf([
      {
        key: 'openOrders',
        title: 'toBeDelivered',
        subtitle: '_task.openOrdersHint',
        icon: 'truck',
        right: sale.byOrder,
        links: [{ screen: this.bizParamsStore.getOrderDeliveryRoute() }],
      },
      {
        key: 'orderShortages',
        title: 'orderShortages',
        subtitle: '_task.shortagesHint',
        icon: 'parcel',
        right: saleOrder.detail,
        links: [{ screen: 'SaleOrderByStockoutQueryList' }],
      },
    ]);
  }

  /** The groups that the user may see. */
  @computed get sections(): TaskSection[] {
    const sections: TaskSection[] = [
      { title: 'goods', items: this.goodsData },
      { title: 'customerListTitle', items: this.customerData },
      { title: 'batch_temp_list', items: this.pendingBillData },
      { title: '_home.saleOrders', items: this.orderData },
    ];
    // A section whose rows were all filtered out disappears with its title. Rows with a count of 0
    // stay, so a finished task is still listed.
    return sections.filter(({ items }) => items.length > 0);
  }

  @computed get items(): TaskItem[] {
    return this.sections.flatMap(({ items }) => items);
  }

  /** Asks only for what the user may see. After a failure the earlier counts stay. */
  async load({ isPulled = false } = {}): Promise<void> {
    // After the wait isLatest tells whether a newer load has started, in which case this one must
    // not touch the state any more.
    const isLatest = this.latest.start();
    // Each key stands for one bit, and the bits are joined by OR. Marks of 1 and 4 would give 5,
    // and a row that the user may not see adds nothing.
    const needsMark = this.items.reduce((mark, { key }) => mark | BacklogMark[key], 0);
    // Clearing hasFailed first lets a retry show progress again. An ordinary load also ends the
    // indicator of a pull still under way, because that pull's answer will be ignored.
    this.update({ headerRefreshing: isPulled, hasFailed: false });
    try {
      const { data = {} } = await this.taskApi.loadTaskData({ needsMark });
      // The birthdays are checked before they are stored, and anything that is not a list becomes
      // []. The spread has to come first so that the checked list replaces the raw one.
      const backlog = { ...data, birthday: birthdaysOf(data.birthday) };
      // backlog is compared by structure, so an answer with the same counts does not notify its
      // observers.
      if (isLatest()) this.update({ backlog, headerRefreshing: false });
    } catch (error) {
      // An outdated failure ends quietly, since the newer load now owns both flags. The latest one
      // is rethrown so that the caller can show its message.
      if (!isLatest()) return;
      this.update({ headerRefreshing: false, hasFailed: true });
      throw error;
    }
  }

  private update(state: Partial<Pick<TaskScreenStore, 'backlog' | 'headerRefreshing' | 'hasFailed'>>) {
    // One action for all fields, so observers never see a half-made change such as a new backlog
    // with the old flag. It is also needed after an await, where an enclosing action would no
    // longer apply.
    runInAction(() => Object.assign(this, state));
  }

  private itemsOf(rows: TaskRow[]): TaskItem[] {
    return rows
      .filter(({ right, isHidden }) => !isHidden && this.permissionSvc.hasPermission(right.id))
      .map((row) => {
        // The row's key is also the name of its entry in the backlog. A list counts by its length,
        // so two birthdays give 2; a missing entry gives 0, and Number accepts a count that
        // arrives as text.
        const group = this.backlog?.[row.key] ?? 0;
        return { ...row, count: Array.isArray(group) ? group.length : Number(group) };
      });
  }
}
