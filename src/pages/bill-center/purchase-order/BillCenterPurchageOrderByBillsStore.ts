/*
 * Supplies the purchase order list of the bill centre with its columns, sort entries, filters,
 * request and totals; the general work of a by-bill list stays in the base class. A question from
 * the list becomes a request in `requestPage`, and the answer's orders are turned into rows and
 * table cells by `rowOf` and `tableDataOf`. The user's rights shape the result in several places:
 * money columns exist only with the money right, provider names are masked, and the add button
 * depends on two rights.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { withPermissionValue } from '@client/base/util/appUtils';
import { BillState } from '@client/contract/bills';
import { type PurchaseOrderRow, ReceiptStatus } from '@client/contract/purchaseOrders';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { purchaseOrderKind } from '@/billing/kinds/purchaseOrder';
import { optionId } from '@/components/form-edit/formItem';
import { SearchType } from '@/components/list-filter/filterRow';
import {
  choiceRow,
  dropDownRow,
  inputRow,
  option,
  styleSearchRow,
  todayRow,
} from '@/components/list-filter/rowMakers';
import type { ListQuestion, PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { purchaseOrderFilters } from '@/pages/purchase-flow/purchase-lists/purchaseOrderFilters';
import { purchaseOrderRow } from '@/pages/purchase-flow/purchase-lists/purchaseOrderRow';
import { shownFigure, shownMoney } from '@/pages/purchase-flow/purchase-lists/rowFigures';
import { PurchageOrderBillOperator } from '@/pages/purchase-flow/purchase-order-form/PurchageOrderBillOperator';
import { lineColumns } from '@/pages/sale-flow/lineTable';
import { ByBillListStore } from '../by-bill/ByBillListStore';
import type { RowOperation } from '../by-bill/rowOperations';
import { hasKindRight } from '../hasKindRight';

const { t } = i18n;

/** Intended: a sum of 0 is masked like one that the user may not see. */
const sumOrNone = (sum: string | undefined) => (Number(sum) === 0 ? undefined : sum);

@injectable()
export class BillCenterPurchageOrderByBillsStore extends ByBillListStore<PurchaseOrderRow> {
  readonly Operator = PurchageOrderBillOperator;
  /**
   * 'end' is listed for the whole list, but `isOffered` decides for each order whether it appears.
   */
  protected readonly operations: readonly RowOperation[] = ['copy', 'copyas', 'editHistory', 'end'];

  constructor(private readonly api: PurchaseOrderApi) {
    super(purchaseOrderKind);
    // Read once: the sort entries and columns below keep the state of this moment, whereas the add
    // button is worked out again in `onPageLoaded`.
    const money = this.bizParamsStore.isShowMoney();
    this.updateAddButton();
    this.updateSearchConfig({ hidden: true, showDate: false });
    // Money is sorted by `totalsum`, the name of the field in the order, although its table column
    // is called `totalmoney`.
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('_sort.bill')],
      ['prodate', t('date')],
      ['totalnum', t('num')],
      ...(money ? [['totalsum', t('money')] as const] : []),
    ]);
    // Each `dataIndex` except 'action' has to be a key of what `tableDataOf` returns, or the
    // column stays empty.
    this.columns = [
      { dataIndex: 'provideridname', title: t('provider') },
      { dataIndex: 'billNo', title: t('billNo') },
      { dataIndex: 'totalnum', title: t('num'), isFigure: true },
      ...(money ? [{ dataIndex: 'totalmoney', title: t('money'), isFigure: true }] : []),
      { dataIndex: 'opTime', title: t('opTime') },
      { dataIndex: 'payType', title: t('payType'), disableSort: true },
      { dataIndex: 'invname', title: t('shop') },
      { dataIndex: 'rem', title: t('remark'), disableSort: true },
      { dataIndex: 'action', title: t('action'), disableSort: true },
    ];
  }

  private updateAddButton(): void {
    // Adding needs both the kind's 'add' right and sight of the providers. A user who may add
    // orders but not see providers gets no button.
    const maySeeProviders = this.bizParamsStore.isSensitiveProvide();
    this.fastAddBtnHidden = !hasKindRight(this.kind, 'add') || !maySeeProviders;
  }

  /** A restored session opens this page before the user's rights to fields have been read. */
  protected onPageLoaded(): void {
    this.updateAddButton();
  }

  setUpFilterSearchData(): void {
    // The first shared filter is split off so that the style search can stand between it and the
    // pickers. This relies on `purchaseOrderFilters` putting the number row first and never
    // returning an empty list.
    const [numbers, ...pickers] = purchaseOrderFilters();
    // If the basic data has no such list, the status filter has no choices but the other rows
    // still work.
    const statuses = this.basicData.sql_puredmain_type ?? [];
    this.setFilterRows([
      todayRow(),
      { key: 'optime', type: SearchType.SearchTypeDateNoQuickly, title: t('opDate'), start: '', end: '' },
      numbers!,
      styleSearchRow('styleid'),
      ...pickers,
      dropDownRow(
        'flag',
        t('_filter.purchaseStatus'),
        statuses.map((status) => ({ name: status.name, id: optionId(status) })),
      ),
      choiceRow(
        'invalidflag',
        t('void'),
        option(t('all'), ''),
        option(t('normal'), BillState.valid, true),
        option(t('void'), BillState.disabled),
      ),
      inputRow('rem', t('remark')),
    ]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    // The filter is spread last, so its own `invalidflag` replaces the default here. A filter row
    // with the key `searchToken` would replace the search text in the same way.
    const jsonparam = { searchToken: searchText, invalidflag: '', ...filter };
    // The question's sort is spread after the common parameters and wins where both set the same
    // name.
    return this.api.fetchList({ ...this.getCommonParam(), ...sort, jsonparam });
  }

  protected getBottomItems(
    { totalnum, totalsum, purcost, diffnum }: Partial<PurchaseOrderRow>,
    { count }: PageAnswer<PurchaseOrderRow, object>,
  ) {
    // A `totalnum` of '12' reaches `shownFigure` unchanged, while '0' reaches it as undefined.
    // Text that is no number compares unequal to 0 and passes through as it is. The received
    // quantity is treated differently and falls back to '0', and the bill count comes from the
    // page answer, not from the sums.
    return [
      { title: t('totalNum'), titleValue: shownFigure(sumOrNone(totalnum)) },
      { title: t('totalSum'), titleValue: shownMoney(sumOrNone(totalsum), this.bizParamsStore) },
      { title: t('someOneNumber', { name: t('_list._inv.received') }), titleValue: purcost || '0' },
      { title: t('orderToReceive'), titleValue: diffnum },
      { title: t('billCount'), titleValue: count },
    ];
  }

  protected rowOf(order: PurchaseOrderRow) {
    return purchaseOrderRow(order, this);
  }

  protected tableDataOf(order: PurchaseOrderRow) {
    // The table uses some names of its own: `billNo`, `opTime` and `totalmoney` are filled from
    // `billno`, `optime` and `totalsum`. The provider's name is masked here because the cell
    // bypasses the row made by `rowOf`.
    const { totalnum, totalsum, invname, rem } = order;
    return {
      totalnum,
      invname,
      rem,
      provideridname: withPermissionValue(order.provideridname, this.bizParamsStore.isSensitiveProvide()),
      billNo: order.billno,
      totalmoney: totalsum,
      opTime: order.optime,
      payType: this.getPayType(order),
    };
  }

  /** A loaded order has its prices whatever the user may see. */
  protected createLineColumns() {
    return lineColumns(this.bizParamsStore, { isBrief: true, moneyRight: 'purprice' });
  }

  protected isOffered(operation: RowOperation, order: PurchaseOrderRow): boolean {
    // For 'end' only the receipt status counts: an order with nothing or only a part received can
    // be ended, one with another status cannot. The base class is not asked in that case, but it
    // decides on all other operations.
    const isOpen = order.flag === ReceiptStatus.none || order.flag === ReceiptStatus.partial;
    return operation === 'end' ? isOpen : super.isOffered(operation, order);
  }
}
