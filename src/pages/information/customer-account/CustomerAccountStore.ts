/*
 * Feeds the table of a customer's account movements, page by page, for the shop and period held in
 * scope. The base class gets its question and request from here, and the question's filter is
 * passed on to the customer service. The bottom row starts with the balance, followed by the paid
 * sums; later pages renew the sums alone. Each movement becomes a list row through paymentRow, and
 * sales get swipe actions according to the user's rights.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { ServerBillType } from '@client/contract/bills';
import type { AccountBalances, AccountMovement, AccountSums } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import {
  type ListQuestion,
  type PageAnswer,
  PageTableBaseStore,
} from '@/components/page-tableview/PageTableBaseStore';
import { ShopPeriod } from '@/components/shop-period/ShopPeriod';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { CustomerApi } from '@/core/api/CustomerApi';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { paymentRow } from '../customer-info/paymentRow';

const { t } = i18n;

/**
 * Pairs a field of the sums with the text key of its title, in the order in which they stand in
 * the bottom row. as const keeps the names literal, so they can index the sums type.
 */
const SUMS = [
  ['finpayPaysum', 'totalPaid'],
  ['finpayWeixinpay', 'wechat'],
  ['finpayAlipay', 'alipay'],
  ['cash', 'cash'],
  ['card', 'cardPay'],
  ['remit', 'remittance'],
  ['agency', 'agencyPay'],
  ['mobilepay', 'scanPay'],
] as const;

type Sums = Partial<AccountSums & AccountBalances>;
type Answer = PageAnswer<AccountMovement, Sums>;

/** A customer's sales bills with their payments, the later payments, deposits and top-ups. */
@injectable()
export class CustomerAccountStore extends PageTableBaseStore<AccountMovement, Sums> {
  /**
   * Has to be set before the first page is requested, as each request sends it along.
   */
  dwid = '';
  readonly scope: ShopPeriod;

  constructor(
    private readonly api: CustomerApi,
    private readonly saleApi: SaleFlowApi,
    private readonly permissionSvc: PermissionSvc,
    readonly userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    super();
    this.scope = new ShopPeriod(userStore);
    this.updateSearchConfig({ hidden: true });
  }

  moveDatesOn(): boolean {
    return this.scope.moveDatesOn();
  }

  protected getQuestion(): ListQuestion {
    // The shop and the dates travel as one flat filter, which requestPage spreads into the
    // parameters of the service call.
    return { sort: {}, searchText: '', filter: { shopid: this.scope.shopId, ...this.scope.period } };
  }

  protected requestPage({ filter }: ListQuestion) {
    return this.api.customerAccountData({
      curpageno: this.pageNo,
      pagesize: this.pageSize,
      dwid: this.dwid,
      ...filter,
    });
  }

  protected getBottomItems(sums: Sums, { dataList: [first] = [] }: Answer) {
    // With a shop chosen the balance is that of the shop, otherwise the global one. If the sums
    // lack the field, the first row of the page supplies it.
    const field = this.scope.shopId ? 'finpayLastbalance' : 'finpayLastbalanceglobal';
    const balance = sums[field] ?? first?.[field];
    // The balance must stay in first place, because onPageLoaded keeps it by position.
    return [{ title: t('balance'), titleValue: this.money(balance) }, ...this.paidItems(sums)];
  }

  private paidItems(sums: Partial<AccountSums> = {}) {
    return SUMS.map(([key, text]) => ({ title: t(text), titleValue: this.money(sums[key]) }));
  }

  private money(amount: string | undefined): string {
    // An empty text counts as '0' just like a missing one, which ?? would not achieve.
    return this.bizParamsStore.moneyText(amount || '0');
  }

  /** The balance stays that of the first page. */
  protected onPageLoaded({ sumrow }: Answer, isFirst: boolean): void {
    // Keeps item 0 and replaces the rest: one balance and eight sums make nine items after every
    // page. An answer without sums shows them as zero.
    if (!isFirst) this.bottomItems = [...this.bottomItems.slice(0, 1), ...this.paidItems(sumrow)];
  }

  getItemFormModel(originData: AccountMovement): TableListCellItem<AccountMovement> {
    const {
      finpayPaysum: actualpay,
      finpayWeixinpay: weixinpay,
      finpayAlipay: alipay,
      totalmoney,
    } = originData;
    // paymentRow is given the amounts under shorter names, so finpayPaysum is passed as actualpay
    // and so on. They follow the spread so that they win over fields of the same name in the
    // movement.
    const row = paymentRow({ ...originData, actualpay, weixinpay, alipay });
    // A movement without a type is treated as a sale, and so gets the money line and the swipe
    // actions.
    const { type = ServerBillType.sale } = originData;
    const isSale = type === ServerBillType.sale;
    const may = (right: 'disable' | 'share' | 'printer') =>
      this.permissionSvc.hasPermission(permissionMap.sale[right].id);
    // Each action appears only with its own right, so a user with none of the three gets an empty
    // list even for a sale.
    const actions = [
      ...(may('disable') ? [{ key: 'disable', text: t('void') }] : []),
      ...(may('share') ? [{ key: 'share', text: t('share'), backgroundColor: 'orange' }] : []),
      ...(may('printer') ? [{ key: 'print', text: t('print'), backgroundColor: 'green' }] : []),
    ];
    return {
      ...row,
      originData,
      contentItems: [
        { title: `${t('money')}:`, titleValue: this.money(totalmoney), hide: !isSale },
        ...(row.contentItems ?? []),
      ],
      // The others are disabled on their own pages.
      swipeoutItems: isSale ? actions : [],
    };
  }

  async disableBill(pk: string): Promise<void> {
    // The row goes only after the service has accepted the call. If it fails, the row stays and
    // the error reaches the caller.
    await this.saleApi.disbaleBill({ pk });
    this.removeItemForKey(pk);
  }
}
