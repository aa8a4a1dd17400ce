import { inject, injectable } from '@client/base/container/storeContainer';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { SaleBillRow } from '@client/contract/saleBills';
import { SearchPushType, SearchType } from '@/components/list-filter/filterRow';
import { choiceRow, inputRow, option, pickerRow, todayRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import { DEFAULT_SORT, sortItemsOf } from '@/components/sort-bar/sortItems';
import type { CellAction, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';

/** The service's type code of a sales bill. */
const SALES_BILL = '21';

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
      { title: t('saleSum'), titleValue: totalmoney },
      { title: t('realReceive'), titleValue: actualpay },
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

  getItemFormModel(originData: SaleBillRow): TableListCellItem<SaleBillRow> {
    const { t } = this.localContext();
    const { colors } = this.theme;
    const { id, billno, dwname, opname, totalnum, totalmoney, printflag, invalidflag } = originData;
    const isPrinted = printflag === '1';
    const figureColor = (figure: string) => ({
      color: Number(figure) >= 0 ? colors.redColor : colors.greenColor,
    });
    const footerTextStyle = { color: colors.navBlueColor };

    return {
      key: id,
      originData,
      header: {
        title: `#${billno}  ${dwname}`,
        subTitle: opname,
        tags: [
          {
            title: t(isPrinted ? 'hasPrint' : 'noPrint'),
            style: { color: isPrinted ? colors.navBlueColor : colors.tertiaryInfoColor },
          },
          { title: originData.modifyShowName, style: { color: colors.defaultTagColor } },
          ...(invalidflag === '1'
            ? [{ title: originData.invalidname, style: { color: colors.redColor } }]
            : []),
        ],
      },
      swipeoutItems: this.actionsOf(originData),
      contentItems: [
        {
          title: t('num'),
          titleValue: totalnum,
          titleValueStlye: figureColor(totalnum),
          footerText: this.owedNote(originData),
          footerTextStyle,
        },
        {
          title: `${t('money')}:`,
          titleValue: totalmoney,
          titleValueStlye: figureColor(totalmoney),
          titleValueUnit: this.bizParamsStore.getMoneyUnit(),
          footerText: this.paidNote(originData),
          footerTextStyle,
          isFigure: true,
        },
        { title: `${t('date')}:`, titleValue: originData.prodate },
        { title: `${t('opTime')}:`, titleValue: originData.updateoptime || originData.optime },
        ...(this.userStore.isMultiShop
          ? [{ title: `${t('shop')}:`, titleValue: originData.maininvname }]
          : []),
      ],
    };
  }

  private actionsOf({ invalidflag }: SaleBillRow): CellAction[] {
    const { t } = this.localContext();
    return [
      ...(this.may('disable') && invalidflag !== '1' ? [{ key: 'disable', text: t('disable') }] : []),
      ...(this.may('printer') ? [{ key: 'print', text: t('print'), backgroundColor: 'green' }] : []),
    ];
  }

  private owedNote({ totalnum, restNum }: SaleBillRow): string {
    if (!this.bizParamsStore.getUseSaleSeparate() || !Number(restNum) || !Number(totalnum)) return '';
    return `(${this.localContext().t('JZiqfw')}${restNum})`;
  }

  private paidNote({ actualpay, totalmoney, flag }: SaleBillRow): string {
    const { t } = this.localContext();
    if (Number(actualpay)) return `(${t('791nVQ')}:${actualpay}${this.bizParamsStore.getMoneyUnit()})`;
    return Number(totalmoney) && flag !== '1' ? `(${t('3L/Afw')})` : '';
  }
}
