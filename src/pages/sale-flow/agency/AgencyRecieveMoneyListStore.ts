/*
 * Supplies the receipt list with its page requests, filters, rows and total, on top of the shared
 * table store. A preset search has to arrive before the filter rows are built, because they read
 * its day once to choose the date range. Permission to verify decides both whether the add button
 * is shown and whether a row can be voided. Voiding tells other listeners through the event of the
 * receipt kind.
 */
import { inject, injectable } from '@client/base/container/storeContainer';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import type { AgencyReceipt } from '@client/contract/billPayments';
import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { agencyReceiptKind } from '@/billing/kinds/moneyBillKinds';
import { billShopRow, last30DaysRow, todayRow, validBillsRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';

/** The receipt to search for at first. */
export interface AgencyReceiptSearch {
  billno: string;
  prodate: string;
}

/** The payments that logistics companies have made for the bills that they collected. */
@injectable()
export class AgencyRecieveMoneyListStore extends PageTableBaseStore<AgencyReceipt> {
  /**
   * Start of the date range for a preset search. While it is undefined, the range is the last 30
   * days.
   */
  private firstDay?: string;

  constructor(
    readonly bizParamsStore: BizParamsStore,
    readonly userStore: UserStore,
    readonly api: SaleFlowApi,
    @inject(LocalizationToken) private readonly localContext: LocalizationContextGetter,
    readonly permissionSvc: PermissionSvc,
  ) {
    super();
    // The title, placeholder and sort names are translated once, here. The rows and the total ask
    // localContext again when they are built.
    const { t } = this.localContext();
    this.title = t('codOffsetRecords');
    this.fastAddBtnHidden = !permissionSvc.hasPermission(permissionMap.billCenter.agency.verify.id);
    this.updateSearchConfig({ placeholder: t('inputOne', { name: t('billNo') }) });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('billNo')],
      ['prodate', t('date')],
      ['totalmoney', t('money')],
    ]);
  }

  /** Call it before the first load. */
  searchFor({ billno, prodate }: AgencyReceiptSearch) {
    this.setSearchText(billno);
    this.firstDay = prodate;
  }

  /**
   * With a preset search the range starts at the receipt's day and keeps the end of todayRow, so
   * an older receipt can still be found. The spread has to come first, or today's start would
   * replace firstDay.
   */
  setUpFilterSearchData(): void {
    // Logistics companies pay over seldom, so one day would mostly be an empty list.
    const dates = this.firstDay ? { ...todayRow(), start: this.firstDay } : last30DaysRow();
    this.setFilterRows([dates, billShopRow('shopid'), validBillsRow()]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    // The filter is spread last, so its values win. Valid bills are asked for unless the filter
    // brings its own invalidflag.
    const jsonparam = { billno: searchText, invalidflag: BillState.valid, ...filter };
    return this.api.fetchAgencyReceiptList({ ...this.getCommonParam(), ...sort, jsonparam });
  }

  /**
   * The default covers a summary without totalmoney, so the total is then shown as zero money.
   */
  protected getBottomItems({ totalmoney = '0' }: Partial<AgencyReceipt>) {
    return [
      { title: this.localContext().t('totalSum'), titleValue: this.bizParamsStore.moneyText(totalmoney) },
    ];
  }

  async disableBill(pk: string): Promise<void> {
    await this.api.cancelAgencyReceipt({ pk });
    // Reached only when the request succeeded. A rejected one goes to the caller and no listener
    // reloads.
    agencyReceiptKind.event.emit();
  }

  getItemFormModel(receipt: AgencyReceipt): TableListCellItem<AgencyReceipt> {
    const { t } = this.localContext();
    const isDisabled = receipt.invalidflag === BillState.disabled;
    // The same permission as for the add button. A receipt that is already voided gets no void
    // action even with it.
    const mayCancel = this.permissionSvc.hasPermission(permissionMap.billCenter.agency.verify.id);
    // The key is the receipt's id, which is also what the screen passes to remove the row. The
    // shop is shown only to users with several shops, and the remark only if there is one.
    return {
      key: receipt.id,
      originData: receipt,
      header: {
        title: joinTexts([`#${receipt.billno}`, receipt.logisdwxxname], '  '),
        subTitle: receipt.opname,
        tags: [
          {
            title: t('voided'),
            hide: !isDisabled,
            style: { color: this.theme.colors.tertiaryInfoColor },
          },
        ],
      },
      swipeoutItems: mayCancel && !isDisabled ? [{ key: 'disable', text: t('void') }] : [],
      contentItems: [
        {
          title: t('money'),
          titleValue: this.bizParamsStore.moneyText(receipt.totalmoney),
          isFigure: true,
        },
        { title: t('date'), titleValue: receipt.prodate },
        { title: t('shop'), titleValue: receipt.shopname, hide: !this.userStore.isMultiShop },
        { title: t('_billing.saleBill'), titleValue: receipt.verifybillnos, width: '100%' },
        { title: t('remark'), titleValue: receipt.rem, hide: !receipt.rem, width: '100%' },
      ],
    };
  }
}
