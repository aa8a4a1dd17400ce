/*
 * Lists collections with their filters, sort orders and sums, and lets a permitted user disable
 * one. A question from the list becomes a request in `requestPage`; the answer's rows pass through
 * `getItemFormModel` and its sums through `getBottomItems`. Both turn amounts into text with
 * `moneyText` and take the titles of pay ways from `SUMS`, so a pay way added there shows up in
 * the sums and in the rows.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { punctuate } from '@client/base/i18n/punctuate';
import { BillState } from '@client/contract/bills';
import type { CollectionListRow } from '@client/contract/collections';
import { permissionMap } from '@client/contract/permissions';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { SearchType } from '@/components/list-filter/filterRow';
import {
  billShopRow,
  choiceRow,
  clerkRow,
  dropDownRow,
  option,
  validBillsRow,
} from '@/components/list-filter/rowMakers';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { CollectionApi } from '@/core/api/CollectionApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';

const { t } = i18n;

/** The text keys of the sums, in display order. */
const SUMS = {
  finpayPaysum: 'realReceive',
  finpayWeixinpay: 'wechat',
  finpayAlipay: 'alipay',
  cash: 'cash',
  card: 'card',
  remit: 'remittance',
  mobilepay: 'scanPay',
} as const;

/** The text keys of the pay ways whose fields in a row may have other names than in the sums. */
const OTHER_WAYS = { weixinpay: 'wechat', alipay: 'alipay', distribretsum: 'agencyPay' } as const;

/** The payments that customers made after their bills were saved. */
@injectable()
export class BillCenterCollectListStore extends PageTableExtBaseStore<CollectionListRow> {
  constructor(
    private readonly api: CollectionApi,
    private readonly bizParamsStore: BizParamsStore,
    private readonly userStore: UserStore,
  ) {
    // Must come before the settings below, which are fields of the base class.
    super();
    this.useArray = true;
    this.enableDeduplicate = true;
    this.fastAddBtnHidden = true;
    this.updateSearchConfig({
      showDate: true,
      filterHidden: true,
      sortFilterHidden: false,
      placeholder: t('_customer.searchCustomerName'),
    });
    // Sorting by amount is offered only where money may be shown. The first element of each pair
    // is the sort key, the second its title.
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('_sort.bill')],
      ['prodate', t('_sort.date')],
      ...(this.bizParamsStore.isShowMoney() ? [['finpayPaysum', t('_sort.money')] as const] : []),
    ]);
  }

  setUpFilterSearchData(): void {
    // The dictionary may lack pay types, and the filter then holds just the entry with the empty
    // name that precedes them.
    const { payType_list = [] } = this.userStore.basicDictModel;
    this.setFilterRows([
      { key: 'billno', type: SearchType.SearchTypeRange, title: t('_sort.bill'), start: '', end: '' },
      billShopRow('shopid'),
      clerkRow('deliver'),
      dropDownRow('paywayid', t('paymentMethodFilter'), [{ name: '' }, ...payType_list]),
      validBillsRow(),
      choiceRow('flag', t('collectionOffsetFilter'), option(t('Yes'), '1'), option(t('No'), '0')),
    ]);
  }

  getCommonParam() {
    // `search_sum` asks for the sums along with the rows. This `invalidflag` stands beside
    // `jsonparam` and is separate from the one inside it, which follows the user's filter.
    return { ...super.getCommonParam(), type: '21', invalidflag: '0,1,9', search_sum: 1 as const };
  }

  /**
   * The order inside `jsonparam` matters. `filter` follows `invalidflag`, so a state chosen by the
   * user replaces the default of valid bills, while `returnDresCountFlag` comes last and can't be
   * replaced by a filter.
   */
  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    return this.api.fetchCollectFlow({
      ...this.getCommonParam(),
      ...sort,
      jsonparam: {
        dwxxNameLike: searchText,
        invalidflag: BillState.valid,
        ...filter,
        returnDresCountFlag: 1,
      },
    });
  }

  /**
   * Sums that are zero, missing or not numeric are left out, and the rest keep the order of
   * `SUMS`. With 300 in cash and 200 by card, the titles are the received total of 500, then cash,
   * then card. Negative sums stay, since only zero and NaN count as false.
   */
  protected getBottomItems(sums: Partial<CollectionListRow>) {
    return Object.entries(SUMS)
      .map(([field, title]) => ({ title: t(title), amount: sums[field as keyof typeof SUMS] }))
      .filter(({ amount }) => Number(amount))
      .map(({ title, amount }) => ({ title, titleValue: this.bizParamsStore.moneyText(amount) }));
  }

  getItemFormModel(collection: CollectionListRow): TableListCellItem<CollectionListRow> {
    const { id, dwname, billno, maininvname, seller, prodate, optime, updateoptime } = collection;
    // A disabled collection can still be listed when the filter asks for it, but it offers no
    // swipe action, whatever the user's permission.
    const isDisabled = collection.invalidflag === BillState.disabled;
    const mayDisable = container
      .resolve(PermissionSvc)
      .hasPermission(permissionMap.billCenter.collection.disable.id);
    return {
      key: id,
      originData: collection,
      header: {
        title: joinTexts([`#${billno}`, dwname], '  '),
        subTitle: this.userStore.isMultiShop ? joinTexts([maininvname, seller], ' | ') : seller,
      },
      contentItems: [
        {
          title: t('realReceive'),
          titleValue: this.bizParamsStore.moneyText(collection.finpayPaysum),
          isFigure: true,
        },
        { title: t('payType'), titleValue: this.payWaysOf(collection) },
        {
          isBottom: true,
          title: punctuate`${t('date')}：${prodate}`,
          titleValue: punctuate`  ${t('opTime')}：${updateoptime || optime}`,
        },
      ],
      swipeoutItems:
        mayDisable && !isDisabled ? [{ key: 'disable', text: t('void'), iconSrc: 'delete' }] : [],
    };
  }

  /**
   * Names the pay ways that have an amount in this row, without the amounts.
   */
  private payWaysOf(collection: CollectionListRow): string {
    // `finpayPaysum` is the total and not a pay way, so it is taken out before the fields are
    // checked.
    const { finpayPaysum: _, ...sums } = SUMS;
    const ways = { ...sums, ...OTHER_WAYS };
    const titles = Object.entries(ways)
      .filter(([field]) => Number(collection[field as keyof typeof ways]))
      .map(([, title]) => t(title));
    // Two fields can share a title: a row with amounts in both `finpayWeixinpay` and `weixinpay`
    // yields the same text twice, and the set keeps one. Titles keep the order in which their
    // fields were first met.
    return [...new Set(titles)].join(punctuate`、`);
  }

  /**
   * Sends the request and leaves the rows alone. The caller has to reload the list afterwards for
   * the row and its share of the sums to go.
   */
  async disableCollectBill(pk: string): Promise<void> {
    await this.api.disableCollectBill({ pk });
  }
}
