import { inject, injectable } from '@client/base/container/storeContainer';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { PurchaseBillRow } from '@client/contract/purchaseBills';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { choiceRow, dateRow, option, todayRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { type ProviderFilter, purchaseBillFilters } from './purchaseBillFilters';
import { purchaseBillRow } from './purchaseBillRow';
import { shownMoney } from './rowFigures';

@injectable()
export class PurchaseBillListStore extends PageTableBaseStore<PurchaseBillRow> {
  /** Set it before the first load. */
  routeParam: ProviderFilter = {};

  constructor(
    readonly api: PurchaseFlowApi,
    readonly userStore: UserStore,
    readonly bizParamsStore: BizParamsStore,
    @inject(LocalizationToken) private readonly localContext: LocalizationContextGetter,
    readonly permissionSvc: PermissionSvc,
  ) {
    super();
    const { t } = this.localContext();
    this.fastAddBtnHidden = !this.may('add');
    this.disabled = !this.may('detail');
    this.updateSearchConfig({ placeholder: t('inputHintBillOrder') });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('billNo')],
      ['prodate', t('date')],
      ['totalnum', t('num')],
      ['totalmoney', t('money')],
    ]);
  }

  private may(right: 'add' | 'detail' | 'disable' | 'printer'): boolean {
    return this.permissionSvc.hasPermission(permissionMap.purchase[right].id);
  }

  setUpFilterSearchData(): void {
    const { t } = this.localContext();
    this.setFilterRows([
      this.routeParam.dwid ? dateRow() : todayRow(),
      ...purchaseBillFilters(this.routeParam),
      choiceRow('invalidflag', t('disable'), option(t('normal'), '0', true), option(t('disable'), '1')),
    ]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    const jsonparam = { invalidflag: BillState.valid, ...filter, billNoLike: searchText };
    return this.api.fetchPurchaseList({ ...this.getCommonParam(), ...sort, jsonparam });
  }

  protected getBottomItems({ totalnum, totalmoney }: Partial<PurchaseBillRow>) {
    const { t } = this.localContext();
    return [
      { title: t('totalNum'), titleValue: totalnum || '0' },
      { title: t('totalSum'), titleValue: shownMoney(totalmoney, this.bizParamsStore) },
    ];
  }

  /** Reloads one bill; its row keeps its position. */
  async loadSingle(id: string): Promise<void> {
    const { dataList = [] } = await this.api.fetchPurchaseList({ jsonparam: { id }, search_sum: 0 });
    for (const bill of dataList) this.updateItemPropsForItem(this.getItemFormModel(bill));
  }

  async disableBill(pk: string): Promise<void> {
    await this.api.cancelPurchaseBill({ pk });
    this.removeItemForKey(pk);
  }

  getItemFormModel(bill: PurchaseBillRow): TableListCellItem<PurchaseBillRow> {
    const { t } = this.localContext();
    const isValid = bill.invalidflag === BillState.valid;
    return {
      ...purchaseBillRow(bill, this),
      swipeoutItems: [
        ...(isValid && this.may('disable') ? [{ key: 'invalid', text: t('disable') }] : []),
        ...(isValid && this.may('printer')
          ? [{ key: 'print', text: t('print'), backgroundColor: 'green' }]
          : []),
      ],
    };
  }
}
