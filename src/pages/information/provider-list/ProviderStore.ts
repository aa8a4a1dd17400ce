/*
 * Holds the provider list: its tabs, filters, requests, row models and totals, on top of the
 * paging in `PartnerListStore`. The selected tab determines `balanceType`, which goes into the
 * filter of each list question and also decides the preset of the status filter. Answers become
 * rows through `getItemFormModel`, which looks at the user's rights to choose tags. Changing the
 * tab alters the state alone, so a load must follow.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import type { ProviderRow } from '@client/contract/providers';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { withMask } from '@/components/color-size-table/dataAuthMask';
import type { FilterRow } from '@/components/list-filter/filterRow';
import { choiceRow, inputRow, option } from '@/components/list-filter/rowMakers';
import type { ListQuestion, PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { ProviderApi } from '@/core/api/ProviderApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { balanceSum, ENABLED, PartnerListStore } from '../partner-list/PartnerListStore';

const { t } = i18n;
const rights = permissionMap.basicMessage.provider;

@injectable()
export class ProviderStore extends PartnerListStore<ProviderRow> {
  /** The selected tab. */
  @observable index = 0;
  /** The tabs. `value` is sent as `balanceType`. */
  readonly routes = [
    { key: 'all', title: t('all') },
    { key: 'lack', title: t('debt'), value: '0' },
    { key: 'over', title: t('balance'), value: '1' },
  ];

  constructor(
    readonly api: ProviderApi,
    private readonly bizParamsStore: BizParamsStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    super();
    makeObservable(this);
    // The rights service is a parameter property, assigned once `super()` has returned, so `has`
    // cannot be used earlier. These two flags are fixed here, whereas `mayEdit` and `showsBalance`
    // ask again at each read. Either of the two rights is enough to keep rows openable.
    this.fastAddBtnHidden = !this.has(rights.add);
    this.disabled = !this.has(rights.detail) && !this.has(rights.statement);
    this.updateSearchConfig({ placeholder: t('inputHintProviderNameOrMobileOrRem') });
    this.sortItems = sortItemsOf([
      ['name', t('name')],
      ['balance', t('balance')],
      ['createoptime', t('date')],
    ]);
  }

  get mayEdit(): boolean {
    return this.has(rights.edit);
  }

  /**
   * Both conditions must hold: the user's right to the balance and the setting that shows money.
   */
  get showsBalance(): boolean {
    return this.has(rights.balanceSum) && this.bizParamsStore.isShowMoney();
  }

  /**
   * Undefined on the first tab. The debt tab gives '0', which is a non-empty string and therefore
   * truthy, so the truthiness checks below treat it as a balance tab. Turning it into a number
   * would break them.
   */
  get balanceType(): string | undefined {
    return this.routes[this.index]?.value;
  }

  /** The caller must reload the list. Disabled suppliers may still be owed money, so the tabs of balances include them. */
  @action.bound handleIndexChange(index: number): void {
    // Must be read before `index` changes, since it describes the tab being left. Going from all
    // to debt with the status still on enabled, the two match and the preset moves to all
    // statuses. Had the user picked disabled, they differ and the pick survives the change of tab.
    // A pick equal to the preset counts as untouched.
    const usualStatus = this.balanceType ? '' : ENABLED;
    const { delflag = '' } = this.getFilterParam();
    this.index = index;
    if (delflag !== usualStatus) return;
    this.setFilterRows(this.filterRows.map((row) => (row.key === 'delflag' ? this.statusRow : row)));
    this.handleFilterSearchData();
  }

  /**
   * Depends on the current tab, so `handleIndexChange` builds it after setting `index`.
   */
  private get statusRow(): FilterRow {
    const includesDisabled = Boolean(this.balanceType);
    return choiceRow(
      'delflag',
      t('status'),
      option(t('all'), '', includesDisabled),
      option(t('stateEnabled'), ENABLED, !includesDisabled),
      option(t('stateDisabled'), '1'),
    );
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([inputRow('addr', t('addr')), this.statusRow]);
  }

  protected getQuestion(): ListQuestion {
    const question = super.getQuestion();
    const { balanceType } = this;
    // Copies the question and its filter instead of writing into what the base class returned. The
    // first tab adds no `balanceType` at all.
    return balanceType ? { ...question, filter: { ...question.filter, balanceType } } : question;
  }

  /**
   * The filter is spread last, so a filter value with the same name replaces `search_sum` or
   * `searchToken`.
   */
  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    return this.api.getProviderListData({
      curpageno: this.pageNo,
      pagesize: this.pageSize,
      ...sort,
      jsonparam: { search_sum: 1, searchToken: searchText, ...filter },
    });
  }

  /** Reloads one provider. Its row keeps its position, or is appended. */
  async loadSingle(id: string): Promise<void> {
    const { dataList = [] } = await this.api.getProviderListData({ jsonparam: { search_sum: 0, id } });
    // After the `await` the code is outside any MobX action, so the changes need one of their own,
    // which also batches them. An empty answer changes nothing: the row on screen is not removed.
    // A new key goes to the end because a map keeps insertion order.
    runInAction(() => {
      for (const provider of dataList) {
        const row = this.getItemFormModel(withMask(provider));
        if (this.rowsMap.has(provider.id)) this.updateItemPropsForItem(row);
        else this.rowsMap.set(provider.id, row);
      }
    });
  }

  getItemFormModel(originData: ProviderRow): TableListCellItem<ProviderRow> {
    const { id, name, rem, delflag, balance } = originData;
    const { arrowBackgroundColor, greenColor } = this.theme.colors;
    // Both tags are present in every row, with an empty title when they do not apply, so the
    // disabled tag stays first. With a balance of -120 the debt tag has a text just for users who
    // cannot see the balance.
    const tags = [
      { title: delflag === '1' ? t('disabledStop') : '', style: { color: arrowBackgroundColor } },
      // The balance says it too, for users who may see it.
      { title: Number(balance) < 0 && !this.showsBalance ? t('debt') : '', style: { color: greenColor } },
    ];
    return {
      key: id,
      header: { title: name, subTitle: rem, tags },
      swipeoutItems: this.swipeItemsOf(originData),
      originData,
    };
  }

  protected getBottomItems(
    { balance }: Partial<ProviderRow>,
    { count = 0 }: PageAnswer<ProviderRow, unknown>,
  ) {
    return [
      ...(this.showsBalance ? [balanceSum(balance, this.balanceType !== undefined)] : []),
      { title: t('_partner.providers'), titleValue: String(count) },
    ];
  }

  /**
   * `isEnabled` is the wanted state, not the present one: true sends the request to enable.
   */
  protected requestEnabled(pk: string, isEnabled: boolean) {
    return isEnabled ? this.api.enableProvider({ pk }) : this.api.disableProvider({ pk });
  }

  private has({ id }: { id: string }): boolean {
    return this.permissionSvc.hasPermission(id);
  }
}
