import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { getNumRound } from '@client/base/util/appUtils';
import { groupBy } from '@client/base/util/groupBy';
import { isIdSet } from '@client/base/util/isIdSet';
import type { OwedBill } from '@client/contract/owedGoods';
import { OWE_CLEAR_ALL_PERMISSION_IDS } from '@client/contract/permissions';
import { LineChoice, linesOf } from '@client/vek-component/line-choice/LineChoice';
import { PagedRows } from '@client/vek-component/refresh-list/PagedRows';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import type { BillLine } from '@/billing/lines/billLine';
import { inBaseUnit } from '@/billing/lines/units';
import type { CustomerParam } from '@/billing/screen/BillFormParams';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { type OwedDetail, type OwedHead, owedGroups } from '../sale-deliver/owedGroups';
import type { OweEditorParams } from './OweEditorParams';
import { changeKey, detailKey, type OwedLine, owedLine } from './owedLine';

const owed = ({ sku }: OwedDetail) => numberOf(sku.owingNum);

const sum = (numbers: readonly number[]) =>
  numberUtil.toFixed(decimalMath.plus(0, ...numbers), getNumRound());

/** Changes what a customer is owed. The changes become lines of a sales bill; nothing is saved here. */
@injectable()
export class OweEditorStore {
  @observable.ref routeParams: OweEditorParams = {};
  @observable.ref customer?: CustomerParam;
  @observable searchText = '';
  @observable.ref date: { start: string; end: string } = { start: '', end: '' };
  /** Marked lines are cleared. The quantities that were edited before come back afterwards. */
  @observable batchMode = false;
  readonly bills = new PagedRows<OwedBill>({ keyOf: ({ id }) => id, keepsRows: true });
  /** All lines that were loaded. What was entered for them stays, whatever is searched for next. */
  private readonly seen = observable.map<string, OwedDetail>([], { deep: false });
  /** A new bill was opened with the changes. */
  private isOnNewBill = false;

  /** The new owed quantities. */
  private readonly edits = new LineChoice<OwedDetail, OwedHead>(() => this.groups, {
    idOf: ({ sku }) => sku.id,
    startOf: (detail) => {
      const change = this.heldByKey.get(detailKey(detail))?.[0];
      return decimalMath.plus(owed(detail), numberOf(change?.num));
    },
    // A change of a whole style can only take back.
    limitsOf: (detail, { ofGroup }) => ({ highest: ofGroup ? owed(detail) : Number.POSITIVE_INFINITY }),
    canCheck: () => false,
  });
  private readonly clearing = new LineChoice<OwedDetail, OwedHead>(() => this.groups, {
    idOf: ({ sku }) => sku.id,
    startOf: owed,
    limitsOf: (detail) => ({ highest: owed(detail) }),
    canCheck: (detail) => owed(detail) > 0,
    quantityOnCheck: (detail, isChecked) => (isChecked ? 0 : owed(detail)),
  });

  constructor(
    private readonly api: SaleFlowApi,
    private readonly customerDao: CustomerDao,
    private readonly userStore: UserStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    makeObservable(this);
  }

  @computed get groups() {
    return owedGroups(this.bills.rows);
  }

  get choice(): LineChoice<OwedDetail, OwedHead> {
    return this.batchMode ? this.clearing : this.edits;
  }

  get mayClearAll(): boolean {
    return OWE_CLEAR_ALL_PERMISSION_IDS.some((id) => this.permissionSvc.hasPermission(id));
  }

  /** A bill may count them in packs, along with other goods of the style. */
  @computed private get heldLines(): readonly OwedLine[] {
    return (this.routeParams.changedSkus ?? []).map(inBaseUnit);
  }

  @computed private get heldByKey(): ReadonlyMap<string, readonly OwedLine[]> {
    return groupBy(this.heldLines, changeKey);
  }

  // Loading

  async open(params: OweEditorParams): Promise<void> {
    runInAction(() => {
      this.routeParams = params;
      // The bills of another customer must not stay if the load fails.
      this.bills.clear();
      this.seen.clear();
    });
    const { dwId, dwName: name } = params;
    const [customer] = await Promise.all([
      isIdSet(dwId) ? this.customerDao.getCustomerWithID(dwId).catch(() => undefined) : undefined,
      this.load(true),
    ]);
    runInAction(() => {
      // A new customer may not be among the local data yet.
      this.customer = customer ?? (isIdSet(dwId) ? { id: String(dwId), name } : undefined);
    });
  }

  load(refresh: boolean): Promise<unknown> {
    const { billNo } = this.routeParams;
    const { start, end } = this.date;
    const jsonParam = {
      styleMatchExact: 0 as const,
      styleNameLike: this.searchText,
      ...this.scope,
      ...(!billNo && start && { proDateGte: dateUtil.stringFromDate(start) }),
      ...(!billNo && end && { proDateLte: dateUtil.stringFromDate(end) }),
    };
    return this.bills.load(refresh, async (page) => {
      const { data } = await this.api.fetchNewSaleDeliverList({ doc_sign: 1, ...page, jsonParam });
      const lines = linesOf(owedGroups(data?.rows ?? []));
      const show = action(() => this.seen.merge(lines.map((line) => [detailKey(line), line])));
      return { rows: data?.rows, show };
    });
  }

  noteNewBill(): void {
    this.isOnNewBill = true;
  }

  /** What was entered stays, unless a new bill has taken it: then it is part of what is owed. */
  async reloadShown(): Promise<void> {
    if (this.isOnNewBill) {
      this.isOnNewBill = false;
      this.edits.reset();
      this.setBatchMode(false);
    }
    await this.bills.reloadShown();
  }

  /** The bills that the page is about, whatever is searched for. */
  private get scope() {
    const { dwId, billNo } = this.routeParams;
    return {
      ...(isIdSet(dwId) && { dwId }),
      ...(billNo && { billNoGte: billNo, billNoLte: billNo }),
      ...(!this.userStore.isGM && { shopId: this.userStore.user?.invid }),
    };
  }

  @action setSearchText(text: string) {
    this.searchText = text;
  }

  @action setDate(date: { start: string; end: string }) {
    this.date = date;
  }

  // Sums

  /** The changes that the caller holds on lines that were never loaded. */
  @computed private get unseenLines(): readonly OwedLine[] {
    return this.heldLines.filter((line) => !this.seen.has(changeKey(line)));
  }

  /** The changes of lines that are not in the list now. */
  @computed private get unlistedChanges(): readonly OwedLine[] {
    const listed = new Set(this.choice.lines.map(detailKey));
    const others = [...this.seen].filter(([key]) => !listed.has(key)).map(([, line]) => line);
    return [...this.changesOf(others, this.choice), ...this.unseenLines];
  }

  @computed get totalOwingNum(): number {
    return sum([
      ...this.bills.rows.map(({ owingNum }) => numberOf(owingNum)),
      ...this.unlistedChanges.map(({ __owingNum = 0 }) => __owingNum),
    ]);
  }

  @computed get newTotalOwingNum(): number {
    return sum([
      ...this.choice.lines.map((line) => this.choice.quantityOf(line)),
      ...this.unlistedChanges.map(({ num, __owingNum = 0 }) => decimalMath.plus(numberOf(num), __owingNum)),
    ]);
  }

  // Changes

  /** The lines of all changed quantities. Those that the caller holds come back with 0 if their change was undone. */
  collectChangedSkus(): BillLine[] {
    return [...this.changesOf([...this.seen.values()], this.edits), ...this.unseenLines];
  }

  /** Leaving the page would lose quantities or marks. */
  get hasChanges(): boolean {
    return this.edits.hasChanges || this.clearing.hasChanges;
  }

  private get cleared() {
    return this.clearing.chosenOf([...this.seen.values()]);
  }

  /** The marked lines, with the other changes. */
  get batchChangedSkus(): BillLine[] {
    const cleared = this.cleared.map(({ line }) => line);
    return this.withOtherChanges(this.changesOf(cleared, this.clearing));
  }

  /** The quantity that the marked lines lose. */
  @computed get batchClearNum(): number {
    return decimalMath.plus(
      0,
      ...this.cleared.map(({ line, quantity }) => decimalMath.minus(owed(line), quantity)),
    );
  }

  /** Adds what was changed on other lines before. */
  withOtherChanges(lines: readonly BillLine[]): BillLine[] {
    const keys = new Set(lines.map(changeKey));
    return [...lines, ...this.collectChangedSkus().filter((line) => !keys.has(changeKey(line)))];
  }

  private changesOf(lines: readonly OwedDetail[], choice: LineChoice<OwedDetail, OwedHead>): OwedLine[] {
    const isHeld = (line: OwedDetail) => choice === this.edits && this.heldByKey.has(detailKey(line));
    return lines
      .filter((line) => choice.quantityOf(line) !== owed(line) || isHeld(line))
      .map((line) => owedLine(line, choice.quantityOf(line)));
  }

  @action setBatchMode(isOn: boolean) {
    this.clearing.reset();
    this.batchMode = isOn;
  }

  /** The lines that clear all that the customer is owed, also on bills that are not loaded. */
  async linesToClearAll(): Promise<BillLine[]> {
    const request = { doc_sign: 1 as const, pageNo: 1, pageSize: 0, jsonParam: this.scope };
    const { data } = await this.api.fetchNewSaleDeliverList(request);
    return linesOf(owedGroups(data?.rows ?? []))
      .filter((detail) => owed(detail) !== 0)
      .map((detail) => owedLine(detail, 0));
  }

  buildClearAllMessage(lines: readonly BillLine[]): string {
    const { dwName: name = '', billNo } = this.routeParams;
    const num = decimalMath.plus(0, ...lines.map((line) => -numberOf(line.num)));
    return [
      i18n.t('sale_owe_clear_all_confirm_main', { name, num }),
      ...(billNo ? [i18n.t('sale_owe_clear_all_scope_bill', { billNo })] : []),
      i18n.t('sale_owe_clear_all_confirm_ask'),
    ].join('\n');
  }

  buildBatchClearMessage(): string {
    const { dwName: name = '' } = this.routeParams;
    const main = i18n.t('sale_owe_batch_clear_confirm_main', { name, num: this.batchClearNum });
    return `${main}\n${i18n.t('sale_owe_clear_all_confirm_ask')}`;
  }
}
