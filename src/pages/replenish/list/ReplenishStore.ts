/*
 * Holds the state of the replenish list and turns filters, sorting, search text and chosen
 * providers into requests. A question is built in `getQuestion`, flattened by `getReplenishParams`
 * and sent by `requestPage`; the answer then refreshes the cart totals and the default quantity
 * type in `onPageLoaded`. The provider list uses the same parameters without the provider choice.
 * Permissions and business parameters come from injected services, and the getters read them anew
 * at each access.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { permissionMap } from '@client/contract/permissions';
import {
  type ReplenishCartSums,
  type ReplenishFilter,
  type ReplenishProvider,
  ReplenishSort,
  type ReplenishStyle,
  ReplenishType,
} from '@client/contract/replenish';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { SearchPushType, SearchType } from '@/components/list-filter/filterRow';
import { choiceRow, option, pickerRow } from '@/components/list-filter/rowMakers';
import type { ListQuestion, PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { ReplenishApi } from '../ReplenishApi';

/**
 * Names one parameter for both reading and the batch save. The two must agree, or `onPageLoaded`
 * would not find the value that was saved.
 */
const PARAM = 'pured_smart_replenish_default_num';

/** The styles that a shop may want to buy again. */
@injectable()
export class ReplenishStore extends PageTableExtBaseStore<ReplenishStyle, ReplenishCartSums> {
  /** What the cart holds. */
  @observable.ref sum: Partial<ReplenishCartSums> = {};
  /**
   * Tracked by reference only: a new choice has to replace the array, since changing it in place
   * would not notify observers.
   */
  @observable.ref providerFilterValue: readonly ReplenishProvider[] = [];
  /** Which quantity is proposed for a SKU: a `ReplenishType`. */
  @observable defaultReplenishType: string = ReplenishType.none;

  constructor(
    private readonly api: ReplenishApi,
    readonly bizParamStore: BizParamsStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    super();
    makeObservable(this);
    this.pageKey = 'replenish';
    this.title = i18n.t('_replenish.title');
    // The screen starts the first load after the last filter has been restored. An automatic load
    // would not wait for that.
    this.autoLoadEnable = false;
    this.enableDeduplicate = true;
    this.useArray = true;
    // No period: the page shows none, so what was sold counts as a whole.
    this.setDate('', '');
    this.searchConfig = {
      filterHidden: true,
      sortFilterHidden: false,
      placeholder: i18n.t('searchStyleNoOrName'),
    };
    // The first part of each pair is the value that goes out as `sortType`, the second is the
    // label shown to the user.
    this.sortItems = sortItemsOf([
      [ReplenishSort.availableStock, i18n.t('availableStock')],
      [ReplenishSort.owed, i18n.t('owedGoods')],
      [ReplenishSort.sold, i18n.t('soldQuantity')],
      [ReplenishSort.marketDate, i18n.t('launchDate')],
      [ReplenishSort.stock, i18n.t('stock')],
    ]);
  }

  get canShowProvider(): boolean {
    return this.bizParamStore.isSensitiveProvide();
  }

  get haveGoodsSaleConditionAuth(): boolean {
    return this.permissionSvc.hasPermission(permissionMap.goodsManage.saleCondtion.id);
  }

  /**
   * Decides two things on the screen: whether rows react to a press, and whether the cart button
   * is shown.
   */
  get hasAddShoppingCarAuth(): boolean {
    return this.permissionSvc.hasPermission(permissionMap.purchase.replenish.addToCart.id);
  }

  get hasSettingPermission(): boolean {
    return this.permissionSvc.hasPermission(permissionMap.purchase.replenish.setting.id);
  }

  /**
   * The row keys are also the names under which the values are read back: the screen takes `invId`
   * and `stockInvIds` from the filter for the sheet, so a renamed key must change there too.
   * `choices` is shared by two rows. The row for owed goods adds a third option, '2', while the
   * one for goods out of stock offers only '0' and '1'.
   */
  setUpFilterSearchData(): void {
    const { t } = i18n;
    const shop = SearchPushType.SearchPushTypeShop;
    const placeholder = t('selectOne', { name: t('shop') });
    const choices = [option(t('allFilter'), '0', true), option(t('yesOption'), '1')];
    this.setFilterRows([
      pickerRow('invId', shop, t('shop')),
      { ...pickerRow('stockInvIds', shop, t('stockShop')), placeholder, canMultiple: true },
      {
        ...choiceRow('owingGoodsFlag', t('owedGoodsFilter'), ...choices, option(t('noOption'), '2')),
        subTitle: `(${t('notSentToCustomers')})`,
      },
      { ...choiceRow('outOfStockFlag', t('outOfStock'), ...choices), subTitle: `(${t('noAvailableStock')})` },
      { key: 'marketDate', type: SearchType.SearchTypeDate, title: t('launchDate') },
    ]);
  }

  /** The launch date is sent under other names, so it is not restored. */
  filterKeysShouldSaved() {
    return ['invId', 'stockInvIds', 'owingGoodsFlag', 'outOfStockFlag', 'marketDate'];
  }

  /**
   * Only stores the choice. The caller has to start the load that applies it.
   */
  @action setProviders(providers: readonly ReplenishProvider[]) {
    this.providerFilterValue = providers;
  }

  /** The parameters that select the rows. */
  getReplenishParams({ sort, searchText, filter }: ListQuestion): Partial<ReplenishFilter> {
    // The order of the spread matters: a filter entry with the same name would replace the sort
    // fields above it, but can't replace the dates, search text or `doc_sign` below it.
    return {
      sortType: sort.sortField as ReplenishSort,
      sortOrder: sort.sortfieldOrder,
      ...filter,
      prodate1: this.startDate,
      prodate2: this.endDate,
      styleLikeName: searchText,
      doc_sign: 1,
    };
  }

  /**
   * Adds the chosen providers to the question as one text of ids joined by commas: providers 12
   * and 15 give `dwIds` "12,15", and no choice gives an empty text. New objects are built, so the
   * question and filter from the base class are not modified.
   */
  protected getQuestion() {
    const question = super.getQuestion();
    const dwIds = this.providerFilterValue.map(({ dwId }) => dwId).join();
    return { ...question, filter: { ...question.filter, dwIds } };
  }

  /**
   * The page number and size are taken from the store itself, while sorting, search and filters
   * come from the question and travel inside `jsonParam`.
   */
  protected requestPage(question: ListQuestion) {
    this.bizParamStore.loadPuredSmartReplenishDefaultNum();
    const { pageNo, pageSize } = this;
    return this.api.fetchReplenishList({
      pageNo,
      pageSize,
      doc_sign: 1,
      jsonParam: this.getReplenishParams(question),
    });
  }

  protected onPageLoaded({ data }: PageAnswer<ReplenishStyle, ReplenishCartSums>) {
    // An answer without totals clears the old ones, so the cart button loses its number instead of
    // keeping an outdated one.
    this.sum = data?.sum ?? {};
    // Each loaded page sets the type again from the business parameters. A changed type therefore
    // lasts only if those parameters are updated too, which is what the batch save in
    // `setDefaultReplenishType` is for.
    this.defaultReplenishType = this.bizParamStore.value(PARAM) ?? ReplenishType.none;
  }

  /**
   * `originData` carries the whole style along, because the screen draws its row from that and
   * passes it on to the sheet.
   */
  getItemFormModel(style: ReplenishStyle): TableListCellItem<ReplenishStyle> {
    return {
      key: style.styleId,
      hasGoodsInfo: true,
      title: joinTexts([style.styleCode, style.styleName], '  '),
      docIDs: style.styleFileId,
      docUrls: style.fileUrl,
      originData: style,
    };
  }

  /** The providers of the listed goods, with their figures. Those already chosen do not narrow them. */
  async loadProviders(): Promise<ReplenishProvider[]> {
    // `getQuestion` has just added `dwIds`, and the destructuring takes it out again. With
    // providers 12 and 15 chosen, the request names neither, so the others stay available in the
    // picker.
    const { dwIds: _, ...jsonParam } = this.getReplenishParams(this.getQuestion());
    return (await this.api.getProviderList({ jsonParam })).data?.rows ?? [];
  }

  /** Rejects when the first save fails. */
  async setDefaultReplenishType(value: string): Promise<void> {
    // Waiting here keeps the shown type unchanged when this save fails, and leaves the error to
    // the settings sheet.
    await this.bizParamStore.editPuredSmartReplenishDefaultNum(value);
    // Code after an `await` no longer runs inside a MobX action, so the change needs its own.
    runInAction(() => {
      this.defaultReplenishType = value;
    });
    // Intended: only the batch save updates the parameters that this client holds.
    this.bizParamStore
      .updateSystemParams([{ code: PARAM, val: value }])
      .catch((error) => kwlog(`updateSystemParams: ${error}`));
  }
}
