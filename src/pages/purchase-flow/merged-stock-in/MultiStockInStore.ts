import { injectable } from '@client/base/container/storeContainer';
import { ChosenPeriod } from '@client/base/date/ChosenPeriod';
import type { DayRange } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { sumField } from '@client/base/math/sumField';
import { Submission } from '@client/base/request/Submission';
import { groupBy } from '@client/base/util/groupBy';
import type { MergedReceiptLine, SkuToReceive, StyleToReceive } from '@client/contract/mergedReceipts';
import { permissionMap } from '@client/contract/permissions';
import {
  type ChosenLine,
  LineChoice,
  type LineGroup,
  linesOf,
} from '@client/vek-component/line-choice/LineChoice';
import {
  pressSortItem,
  type SortItem,
  sortItemsOf,
  sortParamsOf,
} from '@client/vek-component/list/sortItems';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import type { RowParts } from '@client/vek-component/refresh-list/rowParts';
import { action, computed, makeObservable, observable } from 'mobx';
import { purchaseKind } from '@/billing/kinds/purchase';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { OrdersToReceiveParams } from '../purchase-by-order-list/OrdersToReceiveParams';
import { MultiStockInApi } from './MultiStockInApi';
import { MultiStockInFilterStore } from './MultiStockInFilterStore';
import { spreadOverOrders } from './spreadOverOrders';

const HIDDEN_NAME = '******';

/** What is still to come of one SKU from one provider. */
export interface ListedSku extends SkuToReceive {
  /** Names its order lines: with other dates or shops the list has others of the same SKU. */
  id: string;
}

type StyleRow = LineGroup<ListedSku, StyleToReceive>;

/** What is received of one order line of a SKU. */
interface CheckedOrderLine {
  sku: ListedSku;
  index: number;
  num: number;
  isEntered: boolean;
}

/** The ids of SKUs by what stays the same when they get other order lines. */
const skusOf = (rows: readonly StyleRow[]) =>
  new Map(
    rows.flatMap(({ id, lines = [] }) =>
      lines.map((sku) => [[id, sku.styleId, sku.colorName, sku.sizeName].join('_'), sku] as const),
    ),
  );

function toRow(style: StyleToReceive): StyleRow {
  const skus: SkuToReceive[] = JSON.parse(style.skus || '[]');
  const lines = skus
    .filter(({ details }) => details.length)
    .map((sku) => ({ ...sku, id: sku.details.map(({ detId }) => detId).join('_') }));
  const restNum = style.restNum ?? decimalMath.toText(sumField(skus, 'restNum'));
  return { id: style.id, head: { ...style, restNum }, lines };
}

/** The goods that are still to come on purchase orders, and what is received of them now. */
@injectable()
export class MultiStockInStore {
  readonly list: PagedRows<StyleRow> = new PagedRows({
    keyOf: ({ id }) => id,
    keepsRows: true,
    parts: (): RowParts<StyleRow, ListedSku> => ({
      keyOf: ({ id }) => id,
      partsOf: ({ lines = [] }) => lines,
      idOf: ({ id }) => id,
      isChosen: (sku) => this.choice.isChecked(sku),
      withParts: (style, lines) => ({ ...style, lines }),
    }),
  });
  readonly choice: LineChoice<ListedSku, StyleToReceive> = new LineChoice(() => this.list.rows, {
    idOf: ({ id }) => id,
    unlisted: () => linesOf(this.list.unlisted),
    startOf: ({ restNum }) => numberOf(restNum),
    limitsOf: () => ({ highest: Number.POSITIVE_INFINITY }),
    quantityOnCheck: (sku) =>
      this.carriedOver.get(sku.id) === this.choice.quantityOf(sku) ? numberOf(sku.restNum) : undefined,
    onQuantitySet: ({ id }) => this.carriedOver.delete(id),
  });
  /**
   * The quantities of SKUs that were checked when only a part of their orders was listed, by the SKU's id. Nobody has entered
   * them, so the next press on a check mark takes the whole.
   */
  private readonly carriedOver = new Map<string, number>();

  @observable searchText = '';
  @observable remark = '';
  private readonly dates = new ChosenPeriod(() => ({ start: '', end: '' }));
  /** All that is still to come, on all pages. */
  @observable totalOwingNum = '0';
  @observable.ref sortItems: SortItem[] = sortItemsOf([
    ['prodate', i18n.t('purchaseDate')],
    ['styleCode', i18n.t('styleNo')],
    ['dwId', i18n.t('supplier')],
    ['restNum', i18n.t('quantityToReceive')],
  ]).map((item) => ({ ...item, sortMode: item.selected ? 1 : 0 }));
  /** "Select all" was pressed for the rows that are loaded. */
  @observable private isAllPressed = false;
  /** What the user has entered for the single order lines of a SKU, by the SKU's id. */
  private readonly entered = observable.map<string, readonly number[]>([], { deep: false });
  private readonly submission = new Submission();

  constructor(
    readonly params: BizParamsStore,
    readonly filterStore: MultiStockInFilterStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    makeObservable(this);
  }

  /** The user may see how much of an order has arrived. */
  get haveGoodsPurchaseConditionAuth(): boolean {
    return this.permissionSvc.hasPermission(permissionMap.goodsManage.purchaseCondtion.id);
  }

  // The list

  /** Starts with the period, shop and provider that the opener names. */
  @action startWith({ prodate1, prodate2, shopId, shopName, dwid, dwName }: OrdersToReceiveParams = {}) {
    if (prodate1 && prodate2) this.setDate(prodate1, prodate2);
    if (shopId) this.filterStore.changeFilterParam('invids', shopId, shopName);
    if (dwid) this.filterStore.changeFilterParam('dwids', dwid, this.shownProvider(dwName));
  }

  /** Loads the next page, or starts a new search. */
  async load(refresh: boolean): Promise<void> {
    if (refresh) this.dates.moveOn();
    const { start, end } = this.date;
    const filter = {
      ...this.filterStore.getFilterParam(),
      ...sortParamsOf(this.sortItems),
      ...(start && end && { prodate1: start, prodate2: end }),
      ...(this.searchText && { styleName: this.searchText }),
    };
    let isNewSearch = refresh;
    const fetchPage = async ({ pageNo: curpageno, pageSize: pagesize }: PageRequest) => {
      const { dataList = [], sumrow } = await MultiStockInApi.fetchStockInList({
        ...{ doc_sign: 1, curpageno, pagesize },
        ...filter,
      });
      const { rows: before } = this.list;
      const checked = this.checkedOrderLines();
      return {
        rows: dataList.map(toRow),
        show: action((isFirst: boolean) => {
          this.keepTyped(before);
          this.keepChecked(checked);
          if (sumrow) this.totalOwingNum = sumrow.restNum || '0';
          if (isNewSearch || !isFirst) this.isAllPressed = false;
          isNewSearch = false;
        }),
      };
    };
    await this.list.load(refresh, fetchPage, filter);
  }

  /** An unchecked SKU that is listed with other order lines than before keeps the quantity that was entered for it. */
  private keepTyped(before: readonly StyleRow[]) {
    const formerSkus = skusOf(before);
    for (const [key, sku] of skusOf(this.list.rows)) {
      const former = formerSkus.get(key);
      if (!former || former.id === sku.id || this.choice.isChecked(former)) continue;
      const quantity = this.choice.quantityOf(former);
      if (quantity === numberOf(former.restNum)) continue;
      const nums = new Map(this.numsOf(former).map((num, index) => [former.details[index]!.detId, num]));
      this.changeDetails(
        sku,
        sku.details.map(({ detId }) => nums.get(detId) ?? 0),
      );
      this.choice.setQuantity(sku, quantity);
      this.choice.reset([former]);
    }
  }

  private checkedOrderLines(): CheckedOrderLine[] {
    return this.choice.chosen.flatMap(({ line: sku, quantity }) => {
      const isEntered = quantity !== numberOf(sku.restNum) && quantity !== this.carriedOver.get(sku.id);
      return this.numsOf(sku).flatMap((num, index) => (num ? { sku, index, num, isEntered } : []));
    });
  }

  /** Of a SKU that is listed with other order lines than before, neither more nor less is received than was checked. */
  private keepChecked(checked: readonly CheckedOrderLine[]) {
    const byId = groupBy(checked, ({ sku, index }) => sku.details[index]!.detId);
    for (const sku of this.choice.lines) {
      const own = sku.details.map(({ detId }) => byId.get(detId) ?? []);
      const moved = own.flat().filter((one) => one.sku.id !== sku.id);
      if (!moved.length) continue;
      this.changeDetails(
        sku,
        own.map((same) => sumField(same, 'num')),
      );
      this.choice.check([sku], true);
      for (const { sku: former, index } of moved) {
        const rest = this.numsOf(former).map((num, at) => (at === index ? 0 : num));
        if (rest.some(Boolean)) this.changeDetails(former, rest);
        else this.choice.reset([former]);
      }
      if (own.flat().some(({ isEntered }) => isEntered)) continue;
      for (const one of [sku, ...moved.map((line) => line.sku)]) {
        this.carriedOver.set(one.id, this.choice.quantityOf(one));
      }
    }
  }

  /** Forgets what was entered for these SKUs; by default for all. */
  @action forgetInput(skus?: readonly ListedSku[]) {
    this.choice.reset(skus);
    for (const quantities of [this.entered, this.carriedOver]) {
      if (!skus) quantities.clear();
      for (const { id } of skus ?? []) quantities.delete(id);
    }
    this.remark = '';
  }

  @action onSortItemClick(item: SortItem) {
    this.sortItems = pressSortItem(this.sortItems, item);
  }

  /** The days of the orders; empty for all. */
  get date(): DayRange {
    return { start: this.dates.start, end: this.dates.end };
  }

  setDate(start: string, end: string) {
    this.dates.choose({ start, end });
  }

  @action setSearchText(text: string) {
    this.searchText = text;
  }

  @action setRemark(text: string) {
    this.remark = text;
  }

  // Providers

  private shownProvider(name = ''): string {
    return this.params.isSensitiveProvide() ? name : HIDDEN_NAME;
  }

  /** The providers that the list is limited to, joined by ",". */
  get dwId(): string {
    return String(this.filterStore.filterRowsMap.get('dwids')?.paramValue ?? '');
  }

  /** Limits the list to the provider of a style, or shows all again. The caller must reload it. */
  toggleProvider({ dwId, dwName }: StyleToReceive) {
    const isOn = this.dwId === dwId;
    this.filterStore.changeFilterParam('dwids', isOn ? '' : dwId, isOn ? '' : this.shownProvider(dwName));
  }

  // What is received

  /** Intended: only a press on "select all" marks it, not checking the last row. */
  @computed get isCheckedAll(): boolean {
    return this.isAllPressed && this.choice.checkedAll;
  }

  @action handleClickCheckAll() {
    this.isAllPressed = !this.isCheckedAll;
    this.choice.checkAll(this.isAllPressed);
  }

  /** What is received of each order line of a SKU. */
  numsOf(sku: ListedSku): readonly number[] {
    const entered = this.entered.get(sku.id);
    const lines = sku.details.map(({ restNum }, index) => ({
      rest: numberOf(restNum),
      chosen: entered?.[index] ?? 0,
    }));
    return spreadOverOrders(lines, this.choice.quantityOf(sku));
  }

  /** Takes the quantities of a SKU's order lines. */
  @action changeDetails(sku: ListedSku, nums: readonly number[]) {
    this.entered.set(sku.id, nums);
    this.choice.setQuantity(sku, decimalMath.plus(0, ...nums));
  }

  get hasChanges(): boolean {
    return this.choice.hasChanges || this.remark !== '';
  }

  get mayBeStored(): boolean {
    return this.submission.mayBeStored;
  }

  /** The order lines of the chosen SKUs; by default of all. */
  checkedDetails(chosen = this.choice.chosen): MergedReceiptLine[] {
    return chosen.flatMap(({ line }) => {
      const nums = this.numsOf(line);
      return line.details
        .map(({ detId, version }, index) => ({ detId, num: nums[index]!, version }))
        .filter(({ num }) => num !== 0);
    });
  }

  /** How many styles, and how many pieces, are received. */
  getChckedGoodsInfo(chosen: readonly ChosenLine<ListedSku>[]): { type: number; count: number } {
    const received = chosen.filter(({ quantity }) => quantity !== 0);
    return {
      type: new Set(received.map(({ line }) => line.styleId)).size,
      count: sumField(received, 'quantity'),
    };
  }

  /** Resolves with false if an earlier attempt was stored, of which the user has been told. */
  async save(chosen = this.choice.chosen): Promise<boolean> {
    const { remark } = this;
    const details = this.checkedDetails(chosen);
    // Without the versions, which change when the list loads again.
    const received = details.map(({ detId, num }) => ({ detId, num }));
    const response = await this.submission.send(
      { remark, received },
      ({ hashkey }) => MultiStockInApi.saveMergeStockIn({ jsonParam: { remark, details }, hashkey }),
      { marks: details.map(({ detId }) => detId) },
    );
    this.forgetInput([...this.choice.lines, ...chosen.map(({ line }) => line)]);
    purchaseKind.event.emit();
    return response !== undefined;
  }
}
