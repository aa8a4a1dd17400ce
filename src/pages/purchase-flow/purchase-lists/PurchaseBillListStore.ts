/*
 * Feeds the list of purchase bills: its filters, page requests, sums and rows. The route parameter
 * decides how the filters start, the answers to them go into each page request, and the bills that
 * come back are turned into rows by purchaseBillRow, to which this store adds the swipe actions.
 */
import { inject, injectable } from '@client/base/container/storeContainer';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { PurchaseBillRow } from '@client/contract/purchaseBills';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { purchaseKind } from '@/billing/kinds/purchase';
import { BillKindListStore } from '@/billing/screen/BillKindListStore';
import { dateRow, todayRow, validBillsRow } from '@/components/list-filter/rowMakers';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { type ProviderFilter, purchaseBillFilters } from './purchaseBillFilters';
import { purchaseBillRow } from './purchaseBillRow';
import { shownMoney } from './rowFigures';

@injectable()
export class PurchaseBillListStore extends BillKindListStore<PurchaseBillRow> {
  /** Set it before the first load. */
  routeParam: ProviderFilter = {};

  /**
   * userStore and bizParamsStore are public because the store passes itself to purchaseBillRow as
   * the context, which reads both.
   */
  constructor(
    readonly api: PurchaseFlowApi,
    readonly userStore: UserStore,
    readonly bizParamsStore: BizParamsStore,
    @inject(LocalizationToken) private readonly localContext: LocalizationContextGetter,
    permissionSvc: PermissionSvc,
  ) {
    super(permissionSvc, permissionMap.purchase);
    const { t } = this.localContext();
    this.updateSearchConfig({ placeholder: t('inputHintBillOrder') });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('billNo')],
      ['prodate', t('date')],
      ['totalnum', t('num')],
      ['totalmoney', t('money')],
    ]);
  }

  /**
   * routeParam is read here, so a later change does not reach rows that are already set. With a
   * dwid the period row is dateRow instead of todayRow, so the provider's older bills are listed
   * too.
   */
  setUpFilterSearchData(): void {
    this.setFilterRows([
      this.routeParam.dwid ? dateRow() : todayRow(),
      ...purchaseBillFilters(this.routeParam),
      validBillsRow(),
    ]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    // The order of the spread matters: valid bills are the default, an invalidflag chosen in the
    // filter replaces it, and the search text comes last.
    const jsonparam = { invalidflag: BillState.valid, ...filter, billNoLike: searchText };
    return this.api.fetchPurchaseList({ ...this.getCommonParam(), ...sort, jsonparam });
  }

  /**
   * A missing count becomes '0', but a missing sum is masked by shownMoney, since it may be
   * withheld rather than zero.
   */
  protected getBottomItems({ totalnum, totalmoney }: Partial<PurchaseBillRow>) {
    const { t } = this.localContext();
    return [
      { title: t('totalNum'), titleValue: totalnum || '0' },
      { title: t('totalSum'), titleValue: shownMoney(totalmoney, this.bizParamsStore) },
    ];
  }

  protected requestBill(id: string) {
    return this.api.fetchPurchaseList({ jsonparam: { id }, search_sum: 0 });
  }

  /**
   * The row goes and the event is sent only after the server has cancelled the bill. If the call
   * rejects, the list stays as it was.
   */
  async disableBill(pk: string): Promise<void> {
    await this.api.cancelPurchaseBill({ pk });
    this.removeItemForKey(pk);
    purchaseKind.event.emit({ pk });
  }

  getItemFormModel(bill: PurchaseBillRow): TableListCellItem<PurchaseBillRow> {
    const { t } = this.localContext();
    // A bill without an invalidflag counts as valid. A voided one gets neither action, whatever
    // the user's rights.
    const isValid = (bill.invalidflag ?? BillState.valid) === BillState.valid;
    return {
      ...purchaseBillRow(bill, this),
      swipeoutItems: [
        ...(isValid && this.may('disable') ? [{ key: 'invalid', text: t('void') }] : []),
        ...(isValid && this.may('printer')
          ? [{ key: 'print', text: t('print'), backgroundColor: 'green' }]
          : []),
      ],
    };
  }
}
