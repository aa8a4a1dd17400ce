import { inject, injectable } from '@client/base/container/storeContainer';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { SaleBillRow } from '@client/contract/saleBills';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { SearchPushType, SearchType } from '@/components/list-filter/filterRow';
import { choiceRow, inputRow, option, pickerRow, todayRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { CellAction, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { saleBillRow } from './saleBillRow';

/** The service's type code of a sales bill. */
export const SALES_BILL = '21';

@injectable()
export class SaleBillListStore extends PageTableBaseStore<SaleBillRow> {
  constructor(
    readonly bizParamsStore: BizParamsStore,
    readonly userStore: UserStore,
    readonly api: SaleFlowApi,
    @inject(LocalizationToken) private readonly localContext: LocalizationContextGetter,
    readonly permissionSvc: PermissionSvc,
  ) {
    super();
    const { t } = this.localContext();
    this.fastAddBtnHidden = !this.may('add');
    this.disabled = !this.may('detail');
    this.updateSearchConfig({ placeholder: t('inputHintBillnoOrCustomer') });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('billNo')],
      ['prodate1', t('date')],
      ['totalnum', t('num')],
      ['totalmoney', t('money')],
    ]);
  }

  private may(action: 'add' | 'detail' | 'disable' | 'printer'): boolean {
    return this.permissionSvc.hasPermission(permissionMap.sale[action].id);
  }

  setUpFilterSearchData(): void {
    const { t } = this.localContext();
    this.setFilterRows([
      todayRow(),
      { key: 'billno', type: SearchType.SearchTypeRange, title: t('billNo'), start: '', end: '' },
      pickerRow('shopid', SearchPushType.SearchPushTypeShop, t('shop')),
      pickerRow('dwid', SearchPushType.SearchPushTypeCustomer, t('customer')),
      pickerRow('deliver', SearchPushType.SearchPushTypeStaff, t('clerk')),
      {
        key: 'paywayid',
        type: SearchType.SearchTypeDropDown,
        title: t('payType2'),
        placeholder: t('selectOne', { name: t('payType2') }),
        dropDownDatas: [
          { name: '', paramValue: '', isSelected: true },
          ...(this.basicData.payType_list ?? []).map((payType) => ({ ...payType, paramValue: payType.id })),
        ],
      },
      inputRow('rem', t('remark')),
      choiceRow('invalidflag', t('disable'), option(t('normal'), '0', true), option(t('disable'), '1')),
      choiceRow('flag', t('_statistics.unPay'), option(t('Yes'), '0'), option(t('No'), '1')),
    ]);
  }

  getCommonParam() {
    return {
      curpageno: this.pageNo,
      pagesize: this.pageSize,
      type: SALES_BILL,
      invalidflag: '0,1,9',
      jsonparam: { invalidflag: '0' },
      search_sum: 1 as const,
    };
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    const { jsonparam, ...common } = this.getCommonParam();
    return this.api.fetchSalesList({
      ...common,
      ...sort,
      jsonparam: { billNoOrClientName: searchText, ...jsonparam, ...filter },
    });
  }

  protected getBottomItems({ totalnum = '0', totalmoney = '0', actualpay }: Partial<SaleBillRow>) {
    const { t } = this.localContext();
    return [
      { title: t('saleNum'), titleValue: totalnum },
      { title: t('saleSum'), titleValue: this.bizParamsStore.moneyText(totalmoney) },
      { title: t('realReceive'), titleValue: this.bizParamsStore.moneyText(actualpay) },
    ];
  }

  /** Reloads one bill; its row keeps its position. */
  async loadSingle(id: string): Promise<void> {
    const { dataList = [] } = await this.api.fetchSalesList({
      type: SALES_BILL,
      jsonparam: { id },
      search_sum: 0,
    });
    for (const bill of dataList) this.updateItemPropsForItem(this.getItemFormModel(bill));
  }

  async disableBill(pk: string): Promise<void> {
    await this.api.disbaleBill({ pk });
    this.removeItemForKey(pk);
  }

  getItemFormModel(bill: SaleBillRow): TableListCellItem<SaleBillRow> {
    return { ...saleBillRow(bill, this), swipeoutItems: this.actionsOf(bill) };
  }

  private actionsOf({ invalidflag }: SaleBillRow): CellAction[] {
    const { t } = this.localContext();
    return [
      ...(this.may('disable') && invalidflag !== '1' ? [{ key: 'disable', text: t('disable') }] : []),
      ...(this.may('printer') ? [{ key: 'print', text: t('print'), backgroundColor: 'green' }] : []),
    ];
  }
}
