/*
 * Lists sales bills by bill and prepares the parameters of their exports. The list request and the
 * exports start from the same search text and filters but take separate paths: `getSaleBillParam`
 * translates the question of the base class, while `getPdfParam` reads the state of the store.
 * Operations, sort items and columns depend on business parameters, of which the right to see
 * amounts is read once in the constructor.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { searchTermOf } from '@client/base/util/appUtils';
import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { SaleBillRow } from '@client/contract/saleBills';
import { DEFAULT_SORT, sortItemsOf, sortParamsOf } from '@client/vek-component/list/sortItems';
import { saleKind } from '@/billing/kinds/sale';
import { choiceRow, option } from '@/components/list-filter/rowMakers';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { SaleBillOperator } from '@/pages/sale-flow/sale-bill-form/SaleBillOperator';
import { SALES_BILL } from '@/pages/sale-flow/sale-bill-list/SaleBillListStore';
import { saleBillFilters } from '@/pages/sale-flow/sale-bill-list/saleBillFilters';
import { saleBillRow } from '@/pages/sale-flow/sale-bill-list/saleBillRow';
import { saleBillSums } from '@/pages/sale-flow/sale-bill-list/saleBillSums';
import { ByBillListStore } from '../by-bill/ByBillListStore';
import type { RowOperation } from '../by-bill/rowOperations';

const { t } = i18n;

/** The value of the filter "invdisflag" for bills that are marked as shipped. */
const SHIPPED = '2';

@injectable()
export class BillCenterSaleListStore extends ByBillListStore<SaleBillRow> {
  readonly Operator = SaleBillOperator;
  protected readonly operations: readonly RowOperation[] = [
    'billETicket',
    'printPreview',
    'printBarcode',
    'copy',
    'copyas',
    'editHistory',
    'setInvdisflag',
    'picking',
    'end',
  ];

  constructor(private readonly api: SaleFlowApi) {
    super(saleKind);
    const money = this.bizParamsStore.isShowMoney();
    // Copies the inherited labels before changing two of them, so the object of the base class
    // stays as it was. It has to follow `super`, which provides them.
    this.payType = { ...this.payType, mobilepay: t('scanPay'), storedValueCost: t('storedValue') };
    // The keys are names of the service, sent as `sortField`. They can differ from the columns:
    // the date is `prodate1` here.
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('_sort.bill')],
      ['prodate1', t('_sort.date')],
      ['totalnum', t('_sort.number')],
      ...(money ? [['totalmoney', t('_sort.money')] as const] : []),
    ]);
    // The table shows what `tableDataOf` returns under the same names; `action` has no value
    // there.
    this.columns = [
      { dataIndex: 'dwname', title: t('customer') },
      { dataIndex: 'billNo', title: t('billNo') },
      { dataIndex: 'totalnum', title: t('num'), isFigure: true },
      ...(money ? [{ dataIndex: 'totalmoney', title: t('money'), isFigure: true }] : []),
      { dataIndex: 'opTime', title: t('opTime') },
      { dataIndex: 'payType', title: t('payType'), disableSort: true },
      { dataIndex: 'invname', title: t('shop') },
      { dataIndex: 'seller', title: t('clerk') },
      { dataIndex: 'remark', title: t('remark'), disableSort: true },
      { dataIndex: 'action', title: t('action'), disableSort: true },
    ];
  }

  /**
   * Only narrows the base class: if that has no panel, there is none here either.
   */
  get hasPanel(): boolean {
    return super.hasPanel && !this.bizParamsStore.isIndepedentPayBill();
  }

  /** Intended: exports depend on the right to deliver orders. */
  get mayExport(): boolean {
    // Both conditions must hold, so mixed delivery turns exports off even for a user with the
    // right.
    const { byOrder } = permissionMap.sale;
    return (
      container.resolve(PermissionSvc).hasPermission(byOrder.id) && !this.bizParamsStore.isMixedDeliverMode()
    );
  }

  /**
   * Adds the state of the goods to the filters shared with the sales bill list. Its value '2' is
   * not sent as it is by the list; see `getSaleBillParam`.
   */
  setUpFilterSearchData(): void {
    this.setFilterRows([
      ...saleBillFilters(this.basicData),
      choiceRow(
        'invdisflag',
        t('_billCenter.goodsState'),
        option(t('all'), '', true),
        option(t('_billCenter.notReady'), '0'),
        option(t('_billCenter.ready'), '1'),
        option(t('_statistics.hasDeliver'), SHIPPED),
      ),
    ]);
  }

  getCommonParam() {
    // This flag stands at the top level of the request. The one inside `jsonparam` is separate and
    // asks for valid bills by default, so changing one does not change the other.
    return { ...super.getCommonParam(), invalidflag: '0,1,9' };
  }

  getSaleBillParam({ sort, searchText, filter }: ListQuestion): object {
    // Taken out of the filter because the list request has a separate flag for shipped bills: '2'
    // becomes `shipFlag: '1'`, '1' stays `invdisflag: '1'`, and an empty or missing value adds
    // nothing. The value '0' is a string and thus truthy, so it is sent too. The other filters are
    // spread after the defaults and can replace `invalidflag`, but not `returnDresCountFlag`,
    // which comes last.
    const { invdisflag, ...others } = filter;
    return {
      ...this.getCommonParam(),
      ...sort,
      jsonparam: {
        searchSpecialSum: 1,
        billNoOrClientName: searchText,
        invalidflag: BillState.valid,
        ...others,
        ...(invdisflag === SHIPPED ? { shipFlag: '1' } : invdisflag && { invdisflag }),
        returnDresCountFlag: 1,
      },
    };
  }

  protected requestPage(question: ListQuestion) {
    return this.api.fetchSalesList({ type: SALES_BILL, ...this.getSaleBillParam(question) });
  }

  protected getBottomItems(sums: Partial<SaleBillRow>) {
    return saleBillSums(sums, this.bizParamsStore);
  }

  protected rowOf(bill: SaleBillRow) {
    return saleBillRow(bill, this);
  }

  /**
   * The keys must match the columns set in the constructor. The clerk is `seller`, and
   * `delivername` steps in only if that is null or undefined.
   */
  protected tableDataOf(bill: SaleBillRow) {
    const { dwname, totalnum, totalmoney } = bill;
    return {
      dwname,
      totalnum,
      totalmoney,
      billNo: bill.billno,
      opTime: bill.optime,
      payType: this.getPayType(bill),
      invname: bill.maininvname,
      seller: bill.seller ?? bill.delivername,
      remark: bill.rem,
    };
  }

  protected isOffered(operation: RowOperation, bill: SaleBillRow): boolean {
    const isSeparate = this.bizParamsStore.getUseSaleSeparate();
    // Without separate delivery there is nothing to pick or to end. A `restNum` of '3' offers
    // both, '0' offers neither, and a missing one becomes NaN, which is not greater than 0.
    if (operation === 'end' || operation === 'picking') return isSeparate && Number(bill.restNum) > 0;
    if (operation === 'setInvdisflag') return isSeparate && this.bizParamsStore.isShowDistribute();
    return super.isOffered(operation, bill);
  }

  /** Intended: an export follows the sort bar also in table mode, and sends `invdisflag` unchanged. */
  getPdfParam(): Record<string, unknown> {
    // An empty search term leaves the key out altogether. The filters come last and win over equal
    // names, and `splitDate` gives the period as `prodate1` and `prodate2`.
    const billNoOrClientName = searchTermOf(this.searchText);
    return {
      ...sortParamsOf(this.sortItems),
      ...(billNoOrClientName && { billNoOrClientName }),
      ...this.getFilterParam({ splitDate: true }),
    };
  }

  /** The parameters of an export of the bills' lines, which names some filters differently. */
  getDetailPdfParam(): Record<string, unknown> {
    // Starts from `getPdfParam`, so a parameter added there reaches this export too. Bill numbers
    // from 3 to 9 become `billNoGte: '3'` and `billNoLte: '9'`. The old names are dropped, and a
    // filter that is not set adds no key.
    const { billno1, billno2, rem, ...others } = this.getPdfParam();
    return {
      ...others,
      ...(billno1 !== undefined && { billNoGte: billno1 }),
      ...(billno2 !== undefined && { billNoLte: billno2 }),
      ...(rem !== undefined && { mainRemark: rem }),
    };
  }
}
