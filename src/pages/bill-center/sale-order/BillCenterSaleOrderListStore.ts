/*
 * Lists sale orders by bill, with sorting, table columns, filters and sums. A question from the
 * base class becomes a request in `requestPage`, and each order of the answer is turned into a
 * list row and into table data. Whether amounts may be shown is read once, when the store is
 * created, so sort items and columns keep that state for its lifetime.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { DeliverStatus, type SaleOrderRow } from '@client/contract/saleOrders';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { saleOrderKind } from '@/billing/kinds/saleOrder';
import { billStateRow } from '@/components/list-filter/rowMakers';
import type { ListQuestion, PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { SaleOrderBillOperator } from '@/pages/sale-flow/sale-order-form/SaleOrderBillOperator';
import { saleOrderFilters } from '@/pages/sale-flow/sale-order-list/saleOrderFilters';
import { saleOrderRow } from '@/pages/sale-flow/sale-order-list/saleOrderRow';
import { ByBillListStore } from '../by-bill/ByBillListStore';
import type { RowOperation } from '../by-bill/rowOperations';
import { buildSaleOrderByBillsBottomItems } from './buildSaleOrderByBillsBottomItems';

const { t } = i18n;

@injectable()
export class BillCenterSaleOrderListStore extends ByBillListStore<SaleOrderRow> {
  readonly Operator = SaleOrderBillOperator;
  /**
   * The operations that an order can have; `isOffered` decides for the single order.
   */
  protected readonly operations: readonly RowOperation[] = [
    'billETicket',
    'printPreview',
    'copy',
    'copyas',
    'editHistory',
    'end',
  ];

  constructor(private readonly api: SaleOrderFlowApi) {
    super(saleOrderKind);
    const money = this.bizParamsStore.isShowMoney();
    // `||=` only ever hides the button: if the base class has hidden it already, it stays hidden.
    this.fastAddBtnHidden ||= this.appStore.isWms;
    // Without the right to see amounts, sorting by them is left out too, as the order alone would
    // tell something about them.
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('_sort.default')],
      ['billno', t('_sort.bill')],
      ['prodate', t('_sort.date')],
      ['num', t('_sort.number')],
      ...(money ? [['totalsum', t('_sort.money')] as const] : []),
    ]);
    // Each `dataIndex` except `action` must be a key of the object from `tableDataOf`, or its
    // cells have no value.
    this.columns = [
      { dataIndex: 'dwname', title: t('customer') },
      { dataIndex: 'billNo', title: t('billNo') },
      { dataIndex: 'num', title: t('num'), isFigure: true },
      ...(money ? [{ dataIndex: 'totalsum', title: t('money'), isFigure: true }] : []),
      { dataIndex: 'opTime', title: t('opTime') },
      { dataIndex: 'payType', title: t('payType'), disableSort: true },
      { dataIndex: 'invname', title: t('shop') },
      { dataIndex: 'remark', title: t('remark'), disableSort: true },
      { dataIndex: 'action', title: t('action'), disableSort: true },
    ];
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([...saleOrderFilters(this.basicData), billStateRow()]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    // The filter is spread last, so a chosen bill state replaces the default `invalidflag`.
    // Disabled orders are therefore listed unless a filter excludes them.
    const jsonparam = { billNoOrClientName: searchText, invalidflag: '', ...filter };
    return this.api.fetchList({ ...this.getCommonParam(), ...sort, jsonparam });
  }

  protected getBottomItems(sums: Partial<SaleOrderRow>, { count }: PageAnswer<SaleOrderRow, object>) {
    return buildSaleOrderByBillsBottomItems(sums, count, this.bizParamsStore);
  }

  protected rowOf(order: SaleOrderRow) {
    return saleOrderRow(order, this);
  }

  /**
   * Renames some fields for the table, such as `billno` to `billNo` and `rem` to `remark`.
   */
  protected tableDataOf(order: SaleOrderRow) {
    const { dwname, num, totalsum, invname } = order;
    return {
      dwname,
      num,
      totalsum,
      invname,
      billNo: order.billno,
      opTime: order.optime,
      payType: this.getPayType(order),
      remark: order.rem,
    };
  }

  protected isOffered(operation: RowOperation, order: SaleOrderRow): boolean {
    // An order that is completely delivered has nothing left to end. This case is decided here
    // alone, without the base class.
    if (operation === 'end') return order.deliverStatus !== DeliverStatus.complete;
    return super.isOffered(operation, order);
  }
}
