import { container, type StoreClass } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { sameId } from '@client/base/util/sameId';
import { BillState, type PaidAmounts } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import type { BillType } from '@/billing/BillType';
import type { ActionKey } from '@/billing/kinds/KindDetail';
import { mayUseAction } from '@/billing/kinds/mayUseAction';
import { askToVoid } from '@/billing/save/askToVoid';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type {
  CellAction,
  MoreAction,
  TableListCellItem,
} from '@/components/table-list-cell/TableListCellItem';
import { AppStore } from '@/core/app/AppStore';
import type { Navigation } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import type { BillDetailParams } from '@/pages/bill-detail-view/detail/BillDetailParams';
import { type LineColumn, lineColumns, lineTable } from '@/pages/sale-flow/lineTable';
import { hasKindRight } from '../hasKindRight';
import type { ListedKind } from '../ListedKind';
import { type RowOperation, rowOperation } from './rowOperations';

export interface ListedBill extends Partial<PaidAmounts> {
  id: string;
  billno: string;
  invalidflag: string;
  /** "1": printed. */
  printflag?: string;
  /** "1": the stock is allotted. */
  invdisflag?: string;
}

/** A row's bill as the user sees it. */
export interface OperatedBill extends Partial<Pick<ListedBill, 'invdisflag'>> {
  key?: string;
}

/** Carries out the operations on a row's bill. */
export interface BillOperator {
  getOperator(
    row: OperatedBill,
    navigation: Navigation,
    refresh: () => unknown,
  ): Partial<Record<string, () => unknown>> | undefined;
}

const ROW_ACTIONS = [
  { key: 'share', text: 'share', action: 'share', iconSrc: 'share' },
  { key: 'print', text: 'print', action: 'print', iconSrc: 'print' },
  { key: 'disable', text: 'void', action: 'discard', iconSrc: 'delete' },
] as const satisfies { key: string; text: TextKey; action: ActionKey; iconSrc: CellAction['iconSrc'] }[];

/**
 * The bills of one kind, one row per bill. The kind's file knows how to load and to disable a bill. A subclass adds
 * the request, filters, orders, columns, sums and facts of its rows.
 */
export abstract class ByBillListStore<Bill extends ListedBill> extends PageTableExtBaseStore<Bill> {
  readonly bizParamsStore = container.resolve(BizParamsStore);
  readonly userStore = container.resolve(UserStore);
  readonly appStore = container.resolve(AppStore);

  /** Carries out `operations`. Created when it is first needed, because it holds a whole bill form. */
  readonly Operator?: StoreClass<BillOperator>;
  protected readonly operations: readonly RowOperation[] = [];
  private shownColumns?: LineColumn[];

  constructor(readonly kind: ListedKind) {
    super();
    this.useArray = true;
    this.enableDeduplicate = true;
    this.fastAddBtnHidden = !hasKindRight(kind, 'add');
    this.bottomDataHidden = !hasKindRight(kind, 'sumData');
    this.updateSearchConfig({
      showDate: true,
      showAllDate: true,
      filterHidden: true,
      sortFilterHidden: false,
      placeholder: i18n.t('inputHintBillnoOrCustomer'),
    });
  }

  /** Opens the form of a bill, or a new one. */
  openForm(navigation: Navigation, id?: string): void {
    const form = this.kind.routes?.form;
    if (form) navigation.navigate(form, id ? { id } : undefined);
  }

  /** What the detail page and the panel are told of a bill. */
  detailOf({ id, billno }: Bill): BillDetailParams & { billType: BillType } {
    return { id, billno, billType: this.kind.type };
  }

  /** Resolves with whether to disable a bill. */
  askToDisable(id: string): Promise<boolean> {
    return askToVoid(this.kind, id);
  }

  mayUse(action: ActionKey): boolean {
    return mayUseAction(this.kind.detail, action);
  }

  /** A row without its actions, lines and table cells. */
  protected abstract rowOf(bill: Bill): TableListCellItem<Bill>;

  /** The cells of the table, by the `dataIndex` of their columns. */
  protected abstract tableDataOf(bill: Bill): Record<string, unknown>;

  /** Whether the state of a bill and the account's parameters allow an operation. */
  protected isOffered(operation: RowOperation, _bill: Bill): boolean {
    if (operation === 'copy' || operation === 'copyas') return !this.appStore.isWms;
    return operation !== 'printPreview' || this.bizParamsStore.isOn('enable_ticket_share_by_image');
  }

  /** Whether a pad shows bills in a panel above the list. */
  get hasPanel(): boolean {
    const { horizontalMode, isLandscapeSplitDetail } = this.userStore;
    return horizontalMode && isLandscapeSplitDetail && !this.appStore.isWms;
  }

  getItemFormModel(bill: Bill): TableListCellItem<Bill> {
    return {
      ...this.rowOf(bill),
      swipeoutItems: this.actionsOf(bill),
      moreActions: this.operationsOf(bill),
      expandHeaderItems: this.getExpandTableColumns().map(({ title }) => title),
      tableData: this.tableDataOf(bill),
    };
  }

  private actionsOf({ invalidflag }: Bill): CellAction[] {
    if (invalidflag === BillState.disabled) return [];
    return ROW_ACTIONS.filter(({ action }) => this.mayUse(action)).map(({ key, text, iconSrc }) => ({
      key,
      iconSrc,
      text: i18n.t(text),
    }));
  }

  private operationsOf(bill: Bill): MoreAction[] {
    const isDisabled = bill.invalidflag === BillState.disabled;
    return this.operations.map((key) => {
      const { action, title, icon, forDisabled = false } = rowOperation(key, bill);
      const fitsState = forDisabled || !isDisabled;
      const visible = fitsState && this.mayUse(action) && this.isOffered(key, bill);
      return { key, title, iconSrc: icon, visible };
    });
  }

  /** The columns of a bill's lines. */
  getExpandTableColumns(): LineColumn[] {
    this.shownColumns ??= this.createLineColumns();
    return this.shownColumns;
  }

  protected createLineColumns(): LineColumn[] {
    return lineColumns(this.bizParamsStore);
  }

  /** The row with its bill's lines, which are requested once. */
  async onExpandItemClick(row: TableListCellItem<Bill>): Promise<TableListCellItem<Bill>> {
    if (row.expandContentItems) return row;
    const { id } = row.originData;
    const { details } = await this.kind.detail.load({ jsonparam: { pk: id }, pagesize: 0 });
    const expanded = { ...row, ...lineTable(this.getExpandTableColumns(), details) };
    this.updateItemPropsForItem(expanded);
    return expanded;
  }

  /** The names of the ways in which a bill was paid. */
  getPayType(bill: Bill): string {
    return Object.entries(bill)
      .filter(([field, amount]) => this.payType[field] && Number(amount) > 0)
      .map(([field]) => this.payType[field])
      .join(' , ');
  }

  markPrinted(id: Id | undefined): void {
    const row = id && this.rowsList.find(({ originData }) => sameId(originData.id, id));
    if (row) this.updateItemPropsForItem(this.getItemFormModel({ ...row.originData, printflag: '1' }));
  }

  /** The kind's event then brings the lists up to date. */
  async disableBill(pk: string): Promise<void> {
    await this.kind.detail.disable?.({ pk });
    this.kind.event.emit({ pk });
  }
}
