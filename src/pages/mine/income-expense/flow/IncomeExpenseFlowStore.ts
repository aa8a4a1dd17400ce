/*
 * Supplies the list of account movements: its filters, requests, sums and rows. Route params split
 * into two: the account and the direction become fixed parameters that go with each question,
 * while the dates and the shop become the first values of filter rows the user can change. choose
 * swaps the direction and keeps the account, and the sums at the bottom follow it. The store does
 * not load by itself after such a change, so the caller has to reload.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { AccountMovement } from '@client/contract/incomeExpense';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { action, makeObservable, observable } from 'mobx';
import type { FilterParams } from '@/components/list-filter/filterRow';
import { dateRow, shopRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { rowFact } from '../../finance/money-bill/rowFact';
import { IncomeExpenseApi } from '../IncomeExpenseApi';
import { IncomeExpenseType } from '../IncomeExpenseType';
import type { IncomeExpenseFlowParams } from './IncomeExpenseFlowParams';

const { t } = i18n;

const ALL = 'all';

interface TabItem {
  key: string;
  title: string;
  /**
   * Missing for the tab that shows both directions.
   */
  inouttype?: number;
}

/** What came into the accounts, and what left them. */
@injectable()
export class IncomeExpenseFlowStore extends PageTableBaseStore<AccountMovement> {
  readonly tabItems: readonly TabItem[] = [
    { key: ALL, title: t('all') },
    { key: 'in', title: t('income'), inouttype: IncomeExpenseType.income },
    { key: 'out', title: t('expenditure'), inouttype: IncomeExpenseType.expense },
  ];
  /**
   * The key of the chosen tab. param is a plain field, so this is what a screen can observe when
   * the direction changes.
   */
  @observable checkedKey = ALL;
  @observable dropVisible = false;
  /** The fixed parameters of the list. */
  param: FilterParams = {};
  /**
   * Kept whole, because setUpFilterSearchData needs the dates and the shop, which param does not
   * hold.
   */
  routeParam: IncomeExpenseFlowParams = {};

  constructor(
    private readonly api: IncomeExpenseApi,
    readonly docSvc: DocSvc,
    private readonly bizParamsStore: BizParamsStore,
    private readonly userStore: UserStore,
  ) {
    super();
    // Runs after super and before any observable changes, so that MobX follows the fields of this
    // class from the start.
    makeObservable(this);
    this.title = t('accountStatement');
    this.searchParam = 'searchToken';
    this.updateSearchConfig({ placeholder: t('inputHintBillnoOrCustomer') });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['prodate', t('date')],
      ['money', t('money')],
    ]);
  }

  /** Call it before the first load. */
  setParam(params: IncomeExpenseFlowParams) {
    const { accountid, inOutType } = params;
    this.routeParam = params;
    // The parameters are replaced before choose adds the direction to them; in the other order the
    // direction would be lost.
    this.param = accountid ? { accountid } : {};
    // An inOutType of 2 finds the tab 'out'. A missing one finds the first tab, which has no
    // inouttype either, and an unknown number falls back to it.
    this.choose(this.tabItems.find(({ inouttype }) => inouttype === inOutType)?.key ?? ALL);
  }

  @action choose(key: string) {
    this.checkedKey = key;
    // The old direction is taken out first. From accountid '7' with inouttype 1, choosing 'out'
    // gives '7' with 2, and choosing 'all' leaves just the account.
    const { inouttype: _, ...param } = this.param;
    const inouttype = this.tabItems.find((item) => item.key === key)?.inouttype;
    this.param = { ...param, ...(inouttype && { inouttype }) };
  }

  @action setDropVisible(isVisible: boolean) {
    this.dropVisible = isVisible;
  }

  setUpFilterSearchData(): void {
    const { accountid, accountInvid, prodate1: start, prodate2: end } = this.routeParam;
    // The ids are compared as text, since the route gives the shop as a string. If no shop
    // matches, chosen is undefined and the row stays without a first value.
    const shop = this.userStore.showShopData.find(({ id }) => String(id) === accountInvid);
    const chosen = shop && { value: shop.name, paramValue: String(shop.id) };
    // An account belongs to one shop.
    this.setFilterRows([dateRow({ start, end }), ...(accountid ? [] : [{ ...shopRow('invid'), ...chosen }])]);
  }

  protected getQuestion(): ListQuestion {
    const question = super.getQuestion();
    // The fixed parameters come last, so a filter of the same name cannot replace the account or
    // the direction.
    return { ...question, filter: { ...question.filter, ...this.param } };
  }

  protected requestPage(question: ListQuestion) {
    // Fields of the question win over common ones of the same name.
    return this.api.fetchIncomeExpenseFlowData({ ...this.getCommonParam(), ...this.paramsOf(question) });
  }

  protected getBottomItems({ inMoney = '0', outMoney = '0' }: Partial<AccountMovement>) {
    // With a direction chosen, the sum of the other one is left out: for 2 just the total
    // expenditure remains. Without one both are shown, and a sum missing from the answer counts as
    // '0'.
    const { inouttype } = this.param;
    const sum = (type: IncomeExpenseType, title: string, amount: string) =>
      inouttype && inouttype !== type ? [] : [{ title, titleValue: this.bizParamsStore.moneyText(amount) }];
    return [
      ...sum(IncomeExpenseType.income, t('totalIncome'), inMoney),
      ...sum(IncomeExpenseType.expense, t('totalExpenditure'), outMoney),
    ];
  }

  getItemFormModel(movement: AccountMovement): TableListCellItem<AccountMovement> {
    const { id, billno, billtype, dwname, accountname, invname, prodate, money, inouttype, rem } = movement;
    // The direction is turned into a number before the comparison. Whatever is not income gets the
    // label and the colour of an expense.
    const isIncome = Number(inouttype) === IncomeExpenseType.income;
    const { colors } = this.theme;
    // Without a partner's name the bill type moves up into the title and the subtitle stays empty.
    // The shop is listed for users with several shops.
    return {
      key: id,
      originData: movement,
      header: { title: dwname || billtype, subTitle: dwname && billtype },
      contentItems: [
        {
          title: t(isIncome ? 'income' : 'expenditure'),
          titleValue: this.bizParamsStore.moneyText(money),
          titleValueStlye: { color: isIncome ? colors.redColor : colors.greenColor },
          isFigure: true,
        },
        ...rowFact(t('account'), accountname),
        ...rowFact(t('billNo'), billno),
        ...rowFact(t('date'), prodate),
        ...(this.userStore.isMultiShop ? rowFact(t('shop'), invname) : []),
        ...rowFact(t('remark'), rem),
      ],
    };
  }
}
