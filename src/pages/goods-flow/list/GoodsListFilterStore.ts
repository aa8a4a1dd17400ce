/*
 * Builds the rows of the goods list's filter drawer and turns the confirmed ones into request
 * parameters and a readable summary. Which rows exist depends on business parameters, permissions
 * and price types at the time of building. The cloud bill row is the exception: it is built
 * regardless and shown only once the service has reported the feature open. When price types
 * change later, the rows must be rebuilt through refreshPriceZeroRow, which carries the confirmed
 * choices over.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { describeFilters } from '@/components/list-filter/describeFilters';
import { filterParamsOf } from '@/components/list-filter/filterParams';
import {
  type FilterOption,
  type FilterParams,
  type FilterRow,
  SearchPushType,
  SearchType,
} from '@/components/list-filter/filterRow';
import { choiceRow, dictionaryRow, option, pickerRow } from '@/components/list-filter/rowMakers';
import { SlideFilterStore } from '@/components/list-filter/SlideFilterStore';
import { GoodsApi } from '@/core/api/GoodsApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { stockRow } from '@/pages/select-mat-flow/list/goodsFilterRows';
import { visiblePrices } from '../batch-adjust/visiblePrices';

const PRICE_ZERO = 'priceZeroTypes';
const CLOUD_BILL = 'cloudBillState';

@injectable()
export class GoodsListFilterStore extends SlideFilterStore<GoodsApi> {
  /**
   * Observable because the answer arrives after construction; observers that call isRowShown then
   * update without the rows being rebuilt.
   */
  @observable isCloudBillOpen = false;

  constructor(bizParamsStore: BizParamsStore, userStore: UserStore, goodsApi: GoodsApi) {
    super(bizParamsStore, userStore, goodsApi);
    makeObservable(this);
    // Not awaited, so the store can be used before the answer is there. Since the method catches
    // its own failures, no unhandled rejection can come from it.
    void this.fetchCloudBillOpenStatus();
  }

  /** Never rejects: after a failure the status stays as it was. Resolves to whether the service said "open". */
  async fetchCloudBillOpenStatus(): Promise<boolean> {
    const { shopId = '', epid = '' } = this.userStore;
    try {
      const { data } = await this.api.getShopCloudBillOpenStatus({ shopId, epid });
      // Code after an await no longer runs inside a MobX action, so the change needs its own.
      runInAction(() => {
        // Only a literal true opens the feature; missing data or a value such as 1 counts as
        // closed.
        this.isCloudBillOpen = data?.val === true;
      });
      return this.isCloudBillOpen;
    } catch (error) {
      kwlog(`getShopCloudBillOpenStatus ${error}`);
      // False here means "not confirmed": isCloudBillOpen can still be true from an earlier
      // successful call.
      return false;
    }
  }

  setUpFilterSearchData(): void {
    const { t } = i18n;
    const { bizParamsStore, basicData } = this;
    const dateRow = (key: string, title: string): FilterRow => ({
      key,
      title,
      type: SearchType.SearchTypeDate,
    });
    // Used twice: as it is, and as a copy with its own key and title for the access shop, so that
    // the two choices are kept apart.
    const shopRow = pickerRow('shopId', SearchPushType.SearchPushTypeShop, t('shop'));
    const zeroPrices = this.buildPriceZeroOptions();
    // The array order is the order of the rows. A condition that does not hold leaves false in its
    // place, which is filtered out before the rows are set.
    const rows: (FilterRow | false)[] = [
      choiceRow(
        'flag',
        t('status'),
        option(t('all'), ''),
        option(t('stateEnabled'), '0', true),
        option(t('stateDisabled'), '1'),
      ),
      pickerRow('classid', SearchPushType.SearchPushTypeCategory, t('class')),
      pickerRow('brandid', SearchPushType.SearchPushTypeBrand, t('brand')),
      this.showProvider() && pickerRow('dwid', SearchPushType.SearchPushTypeProvider, t('provider')),
      pickerRow('colorids', SearchPushType.SearchPushTypeColor, bizParamsStore.getColorName()),
      pickerRow('sizeid', SearchPushType.SearchPushTypeSize, bizParamsStore.getSizeName()),
      shopRow,
      this.userStore.hasShopChoice && { ...shopRow, key: 'accessShopId', title: t('_goodsList.accessShop') },
      stockRow(),
      dictionaryRow('season', t('season'), basicData.sql_matseason),
      dictionaryRow('year1', t('particularYear'), basicData.sql_year),
      dateRow('marketdate', t('_filter.marketDate')),
      this.showFirstPurinDate() && dateRow('firstPurinDate', t('_filter.firstPurinDate')),
      pickerRow('designer', SearchPushType.SearchPushTypeDesigner, t('_goods.designer')),
      pickerRow('locationid', SearchPushType.SearchPushTypeLocation, t('_goods.storagePosition')),
      this.openPrintLabel() &&
        pickerRow('execstdid', SearchPushType.SearchPushTypeExecStandard, t('_goods.execstdid')),
      dictionaryRow(CLOUD_BILL, t('cloud_bill'), [
        { name: t('_goodsList.listed'), sid: '1' },
        { name: t('_goodsList.unlisted'), sid: '0' },
      ]),
      zeroPrices.length > 0 && {
        key: PRICE_ZERO,
        type: SearchType.SearchTypeMutilSelect,
        title: t('_goodsList.priceZero'),
        data: zeroPrices,
      },
    ];
    this.setFilterRows(rows.filter((row) => row !== false));
  }

  isRowShown(key: string): boolean {
    return key !== CLOUD_BILL || this.isCloudBillOpen;
  }

  /** Rebuilds the rows after the price types have changed. The other rows keep their confirmed values. */
  @action refreshPriceZeroRow(): void {
    // Must be taken before the rebuild, which replaces filterRows.
    const confirmed = new Map(this.filterRows.map((row) => [row.key, row]));
    // Without this the old price row would be put back below, together with its outdated options.
    confirmed.delete(PRICE_ZERO);
    // Dropped so that the initial rows kept from the old price types do not outlive the rebuild.
    this.initFilterRowMap = undefined;
    this.setUpFilterSearchData();
    this.handleFilterSearchData();
    // Reuses whole old rows by key. With flag, shopId and the price row present, the first two
    // come back as they were and the price row is the new one. A key that was not there before
    // gets its new row, and an old key that is no longer built disappears.
    this.resetFilter(this.filterRows.map((row) => confirmed.get(row.key) ?? row));
  }

  /**
   * An empty result makes setUpFilterSearchData leave the row out, so the reason is logged: either
   * price types exist but none is visible to the user, or the list of price types is empty,
   * perhaps because it has not loaded yet.
   */
  buildPriceZeroOptions(): FilterOption[] {
    const options = visiblePrices(this.bizParamsStore).map(({ name, priceType }) => option(name, priceType));
    if (!options.length) {
      const size = this.userStore.priceTypeList.length;
      const reason = size
        ? 'noPermission 当前岗位对进货价与全部价格类型均无敏感字段权限'
        : 'priceTypeListEmpty priceTypeList 为空（异步未加载完成，或账套未配置价格类型）';
      const purprice = this.bizParamsStore.isSensitivePurprice();
      kwlog(
        `GoodsListFilter:priceZeroTypes:hidden reason=${reason} purprice=${purprice} priceTypeListSize=${size}`,
      );
    }
    return options;
  }

  /** Of the confirmed rows: edits in a drawer that was closed without confirming do not count. */
  getFilterParam(): FilterParams {
    return filterParamsOf(this.filterRows, this.filterRules);
  }

  /**
   * Works from the same rows and rules as getFilterParam, so the summary describes the filters
   * that are sent.
   */
  describeFilters(): string[] {
    return describeFilters(this.filterRows, this.initFilterRowMap, this.filterRules);
  }

  openPrintLabel(): boolean {
    return this.bizParamsStore.isOn('dres_style_print_label');
  }

  showFirstPurinDate(): boolean {
    return this.bizParamsStore.isOn('dres_style_show_first_purin_date');
  }

  showProvider(): boolean {
    return this.bizParamsStore.isSensitiveProvide();
  }
}
