/*
 * Supplies the purchase bill list of the bill centre: which columns, sort entries and operations
 * it has, how a page is requested, and how the answer becomes rows, table cells and totals.
 * Loading, selection and expanding are left to the base class. Without the money right the amounts
 * disappear from the sort entries, the columns and the totals, while quantities and the bill count
 * remain. Provider names follow a right of their own.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { withPermissionValue } from '@client/base/util/appUtils';
import type { PurchaseBillRow } from '@client/contract/purchaseBills';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { purchaseKind } from '@/billing/kinds/purchase';
import { billStateRow } from '@/components/list-filter/rowMakers';
import type { ListQuestion, PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { PurchageBillOperator } from '@/pages/purchase-flow/purchase-bill-form/PurchageBillOperator';
import { purchaseBillFilters } from '@/pages/purchase-flow/purchase-lists/purchaseBillFilters';
import { purchaseBillRow } from '@/pages/purchase-flow/purchase-lists/purchaseBillRow';
import { shownMoney } from '@/pages/purchase-flow/purchase-lists/rowFigures';
import { lineColumns } from '@/pages/sale-flow/lineTable';
import { ByBillListStore } from '../by-bill/ByBillListStore';
import type { RowOperation } from '../by-bill/rowOperations';

const { t } = i18n;

@injectable()
export class BillCenterPurchageByBillsStore extends ByBillListStore<PurchaseBillRow> {
  readonly Operator = PurchageBillOperator;
  protected readonly operations: readonly RowOperation[] = [
    'printPreview',
    'printBarCode',
    'copy',
    'copyas',
    'editHistory',
  ];

  constructor(private readonly api: PurchaseFlowApi) {
    super(purchaseKind);
    // Decided once for the sort entries and the columns; `getBottomItems` asks again whenever it
    // builds the totals.
    const money = this.bizParamsStore.isShowMoney();
    this.updateSearchConfig({ placeholder: t('inputHintBillOrder') });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('_sort.bill')],
      ['prodate', t('date')],
      ['totalnum', t('num')],
      ...(money ? [['totalmoney', t('money')] as const] : []),
    ]);
    // Each `dataIndex` except 'action' must match a key returned by `tableDataOf`.
    this.columns = [
      { dataIndex: 'dwname', title: t('provider') },
      { dataIndex: 'billNo', title: t('billNo') },
      { dataIndex: 'totalnum', title: t('num'), isFigure: true },
      ...(money ? [{ dataIndex: 'totalmoney', title: t('money'), isFigure: true }] : []),
      { dataIndex: 'optime', title: t('opTime') },
      { dataIndex: 'payType', title: t('payType'), disableSort: true },
      { dataIndex: 'shopname', title: t('shop'), disableSort: true },
      { dataIndex: 'action', title: t('action'), disableSort: true },
    ];
  }

  setUpFilterSearchData(): void {
    // The bill state comes on top of the filters shared with the other purchase lists.
    this.setFilterRows([...purchaseBillFilters(), billStateRow()]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    // The order of the parts matters: a chosen `invalidflag` replaces the default before it, while
    // the search text comes last and therefore wins over a filter row with the key `billNoLike`.
    const jsonparam = { invalidflag: '', ...filter, billNoLike: searchText };
    return this.api.fetchPurchaseList({ ...this.getCommonParam(), ...sort, jsonparam });
  }

  protected getBottomItems(
    { totalnum, totalmoney, paysum, balance }: Partial<PurchaseBillRow>,
    { count }: PageAnswer<PurchaseBillRow, object>,
  ) {
    const params = this.bizParamsStore;
    const hide = !params.isShowMoney();
    // The sign of the balance picks the title, and the amount is then shown without a sign. A
    // balance of '20' reads as 20 under 'balance', '-30' as 30 under 'unPay', and 0 also falls
    // under 'unPay'. A masked text is NaN as a number, so both comparisons are false and it goes
    // on to `shownMoney` untouched.
    const isCredit = Number(balance) > 0;
    // A masked balance has no sign.
    const open = Number(balance) < 0 ? String(decimalMath.minus(0, balance)) : balance;
    // The money items are marked with `hide` instead of being left out, so the list has the same
    // items in the same order for every user.
    return [
      { title: t('totalNum'), titleValue: totalnum || '0' },
      { title: t('totalSum'), titleValue: shownMoney(totalmoney, params), hide },
      { title: t('actuallyPay'), titleValue: shownMoney(paysum, params), hide },
      { title: t(isCredit ? 'balance' : 'unPay'), titleValue: shownMoney(open, params), hide },
      { title: t('billCount'), titleValue: count },
    ];
  }

  protected rowOf(bill: PurchaseBillRow) {
    return purchaseBillRow(bill, this);
  }

  protected tableDataOf(bill: PurchaseBillRow) {
    // `billNo` is filled from `billno` to match its column. The provider's name is masked here for
    // the table cell; amounts need no such step because their column is missing without the money
    // right.
    const { totalnum, totalmoney, optime, shopname } = bill;
    return {
      totalnum,
      totalmoney,
      optime,
      shopname,
      dwname: withPermissionValue(bill.dwname, this.bizParamsStore.isSensitiveProvide()),
      billNo: bill.billno,
      payType: this.getPayType(bill),
    };
  }

  /** A loaded bill has its prices whatever the user may see. */
  protected createLineColumns() {
    return lineColumns(this.bizParamsStore, { isBrief: true, moneyRight: 'purprice' });
  }
}
