import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { isRefusal } from '@client/base/request/KWError';
import { Submission } from '@client/base/request/Submission';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import type { LineToPick, OrderToPick } from '@client/contract/ordersToPick';
import { PrintType } from '@client/contract/printTypes';
import { linesToBook } from '@client/vek-component/line-choice/askAboutHidden';
import {
  type ChosenLine,
  LineChoice,
  linesOf,
  type QuantityChange,
  type QuantityLimits,
} from '@client/vek-component/line-choice/LineChoice';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { chosenParts, type RowParts } from '@client/vek-component/refresh-list/rowParts';
import { action, computed, makeObservable, observable, override, runInAction } from 'mobx';
import { type PrintNavigation, warehousePrinting } from '../printing/warehousePrinting';
import { alertNothingToPick } from './alertNothingToPick';
import { exceedsStock } from './exceedsStock';
import { buildPickingOrders, formatPickList, type HeadToPick, lineIdOf, type OrderGroup } from './orderTree';
import {
  initPickingSetting,
  loadPickingSetting,
  type PickingListName,
  type PickingSetting,
} from './pickingSettings';

/** Both lists use the same key. */
const COMBINE_KEY = 'PickingGoodsStore-combineFlag';

const isBoolean = (value: unknown): value is boolean => typeof value === 'boolean';

/** A list of orders or requisitions, of which the user chooses lines and quantities to pick. */
export abstract class OrdersToPickStore<
  Order extends OrderToPick<Line>,
  Line extends LineToPick = LineToPick,
> extends RefreshListStore<Order> {
  override readonly pageSize = 10;
  /** The check mark that lines start with. */
  @observable isCheckAll = false;
  /** The new picking bills of a customer or shop form one picking task. */
  @observable combineFlag = false;
  pickingSetting: PickingSetting = initPickingSetting;
  defaultFold = false;

  protected abstract readonly listName: PickingListName;
  protected abstract limitsOf(line: Line, change: QuantityChange): QuantityLimits;
  protected abstract requestOrders(
    filter: { billNo?: string },
    pageNo: number,
    pageSize: number,
  ): Promise<{ data?: { rows?: readonly Order[] } }>;

  readonly choice: LineChoice<Line, HeadToPick<Order>>;
  private readonly submission = new Submission();

  constructor() {
    super();
    makeObservable(this);
    const isCheckAll = () => this.isCheckAll;
    this.choice = new LineChoice<Line, HeadToPick<Order>>(() => this.groups, {
      idOf: lineIdOf,
      unlisted: () => this.unlisted.flatMap(({ items = [] }) => items),
      startOf: (line) => this.startOf(line),
      limitsOf: (line, change) => this.limitsOf(line, change),
      cutsTyped: true,
      get startsChecked() {
        return isCheckAll();
      },
      checkedAfterChange: () => true,
      startsFolded: (groupId) => this.defaultFold && groupId.startsWith('spu_'),
    });
  }

  /** The quantity that a line starts with. */
  protected startOf({ planNum }: Line): number {
    return planNum ?? 0;
  }

  @computed private get groups(): readonly OrderGroup<Line, Order>[] {
    return formatPickList<Line, Order>(this.list);
  }

  protected override get parts(): RowParts<Order, Line> {
    return {
      keyOf: ({ id }) => id,
      partsOf: ({ items = [] }) => items,
      idOf: lineIdOf,
      isChosen: (line) => this.choice.isChecked(line),
      withParts: (order, items) => ({ ...order, items: [...items] }),
    };
  }

  protected override async loadUnlisted(orders: readonly Order[]): Promise<readonly Order[]> {
    const billNos = orders.flatMap(({ orderNos }) => orderNos?.split(',') ?? []);
    const results = await Promise.all(
      billNos.map((billNo) => this.requestOrders({ billNo }, 1, this.pageSize)),
    );
    const found = results.flatMap(({ data }) => data?.rows ?? []).flatMap(({ items = [] }) => items);
    const byId = new Map(found.map((line) => [lineIdOf(line), line]));
    // Orders that were listed as one row stay one.
    return orders.map((order) => ({
      ...order,
      items: order.items.flatMap((line) => byId.get(lineIdOf(line)) ?? []),
    }));
  }

  /** The orders with their chosen lines, also those that a search does not list. */
  get chosenOrders(): Order[] {
    return this.ordersOf(this.choice.chosen);
  }

  private ordersOf(chosen: readonly ChosenLine<Line>[]): Order[] {
    const orders = chosenParts([...this.list, ...this.unlisted], this.parts);
    return buildPickingOrders<Line, Order>(orders, chosen);
  }

  /**
   * What is to be picked or delivered now. The user is asked about lines that a search hides; `nameOf` names their orders.
   * Resolves with nothing if he cancels, or after telling him that nothing is chosen.
   */
  async ordersToBook(nameOf: (order: Order) => string) {
    const chosen = await linesToBook(this.choice, (line) => {
      const order = this.unlisted.find(({ items = [] }) => items.includes(line));
      return order && nameOf(order);
    });
    const orders = this.ordersOf(chosen ?? []);
    if (chosen && !orders.length) alertNothingToPick(chosen);
    return chosen && orders.length ? { orders, exceedsStock: exceedsStock(chosen) } : undefined;
  }

  /** Leaving would lose what the user has chosen. */
  get hasChanges(): boolean {
    return this.isCheckAll || this.choice.hasChanges;
  }

  get totalNum(): number {
    return this.choice.checkedTotalNum;
  }

  /** Also sets the check mark of orders that are loaded later. */
  @action checkAll() {
    // Without this, orders that load later would be checked while the box above the list is not.
    if (!this.choice.lines.length) return;
    this.isCheckAll = !this.choice.checkedAll;
    this.choice.checkAll(this.isCheckAll);
  }

  /** Orders that load later start unchecked. Those that are checked stay so. */
  @action protected endCheckAll() {
    if (!this.isCheckAll) return;
    this.fixChecks();
    this.isCheckAll = false;
  }

  /** Lines that are only checked because all are stay checked while the list does not show them. */
  private fixChecks() {
    const lines = this.choice.chosen.map(({ line }) => line);
    this.choice.check(lines, true);
  }

  override load(pageNo: number): Promise<void> {
    if (pageNo === 1 && this.isCheckAll) this.fixChecks();
    return super.load(pageNo);
  }

  /** "Select all" is meant for the orders that were listed when it was pressed. */
  protected override reloadChanged(): Promise<void> {
    this.endCheckAll();
    return super.reloadChanged();
  }

  @override override setSearchKey(text: string) {
    this.endCheckAll();
    super.setSearchKey(text);
  }

  /** Loads the orders again after a change of some of them. What the user has chosen stays. */
  reloadOrders(): Promise<void> {
    return this.reloadShown();
  }

  async loadSavedValue(): Promise<void> {
    const combineFlag = await loadStored(COMBINE_KEY, isBoolean);
    if (combineFlag !== undefined) this.setCombineFlag(combineFlag);
  }

  @action setCombineFlag(value: boolean) {
    this.combineFlag = value;
    void localStorage.save({ key: COMBINE_KEY, data: value });
  }

  async loadSetting(): Promise<PickingSetting> {
    this.pickingSetting = await loadPickingSetting(this.listName);
    return this.pickingSetting;
  }

  /** Prints new picking bills if the list's settings ask for it. */
  async printCreated(ids: string, navigation?: PrintNavigation): Promise<void> {
    const { autoPrint } = await this.loadSetting();
    if (autoPrint) this.printPickingBill(ids, navigation);
  }

  /** Prints picking bills, whose ids are joined by ",". */
  printPickingBill(ids: string, navigation?: PrintNavigation) {
    const param = { jsonParam: { pickingBillIds: ids.split(',') } };
    warehousePrinting.service?.printBill(
      { printType: PrintType.BatchPrintPickingBill_WMS, param },
      navigation,
    );
  }

  /**
   * Sends the chosen lines of `orders`. Undefined after a failure, which has been reported. If an earlier response was
   * lost and the service holds the lines already, the user is told so and the list is loaded again.
   */
  protected async submitChosen<Answer extends object>(
    orders: readonly Order[],
    request: (rows: Order[], hashkey: string) => Promise<Answer>,
    success: TextKey,
  ): Promise<Answer | undefined> {
    const rows = buildPickingOrders<Line, Order>(orders, this.choice.chosen);
    const lines = linesOf(formatPickList<Line, Order>(rows));
    const marks = lines.map(lineIdOf);
    const outcome = await runWithLoading(() =>
      this.submission.send({ rows }, ({ hashkey }) => request(rows, hashkey), { marks }),
    );
    if (!outcome.ok) {
      // The lines have changed since they were loaded.
      if (isRefusal(outcome.error)) void this.reloadOrders();
      return undefined;
    }
    const { value } = outcome;
    if (value) toast.success(i18n.t(success));
    runInAction(() => {
      // What is left of the lines, and the orders that take their place, start unchecked, as do lines that were left out.
      this.endCheckAll();
      const leftOut = this.choice.chosen.filter(({ quantity }) => quantity === 0);
      this.choice.reset([...lines, ...leftOut.map(({ line }) => line)]);
    });
    this.onSubmitted();
    void this.reloadReplaced();
    return value;
  }

  /** Called after lines were sent, before the list is loaded again. */
  protected onSubmitted(): void {}
}
