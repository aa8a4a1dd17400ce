import { injectable } from '@client/base/container/storeContainer';
import { searchTermOf } from '@client/base/util/appUtils';
import { containsText } from '@client/base/util/containsText';
import { groupBy } from '@client/base/util/groupBy';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { LocationModel } from '@client/contract/warehouse';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { action, computed, makeObservable, observable } from 'mobx';
import { GoodsApi } from '@/core/api/GoodsApi';
import { GoodsPropsApi } from '@/core/api/GoodsPropsApi';
import { InvLocatApi } from '@/core/api/InvLocatApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import {
  type AreaGroup,
  buildQueryLocationParams,
  buildShippingSpaceParams,
  filterOutSpecialLoc,
  isEnabled,
  type LocationItem,
  removeDisabledFromGroups,
  SINGLE_PAGE_SIZE,
} from './locationLists';

export interface StockSelectorOptions {
  /** Warehouse mode: whose areas are listed; the user's warehouse by default. */
  invId?: Id;
  /** Warehouse mode: keeps the first area group, which holds the default location. */
  isShowDefaultLocation?: boolean;
  /** Warehouse mode: removes the special locations from the first group shown. */
  needRemoveSpecialLoc?: boolean;
  /** True by default. */
  isRemoveDisabled?: boolean;
  /** Groups listed before the loaded ones. */
  unshiftData?: AreaGroup[];
  /** The current choice. */
  value?: readonly LocationItem[];
  /** Further ids that a single choice marks. */
  ids?: readonly Id[];
  multiSelect?: boolean;
}

interface LoadedPage {
  groups: AreaGroup[];
  isLast: boolean;
}

interface Row {
  areaCode: string;
  item: LocationItem;
}

const PAGE_SIZE = 50;

const hasId = (id: Id | undefined) => (item: LocationItem) => sameId(item.id, id);

/** The list and the selection of the location picker. */
@injectable()
export class StockSelectorStore {
  @observable searchText = '';
  @observable.ref selection: readonly LocationItem[] = [];
  @observable.ref private options: StockSelectorOptions = {};
  private readonly list = new PagedRows<Row>({
    pageSize: PAGE_SIZE,
    // The default location is listed in its own area, too.
    keyOf: ({ areaCode, item }) => `${areaCode} ${item.id}`,
  });

  constructor(
    private readonly invLocatApi: InvLocatApi,
    private readonly goodsPropsApi: GoodsPropsApi,
    private readonly goodsApi: GoodsApi,
    private readonly bizParams: BizParamsStore,
    private readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  @action setOptions(options: StockSelectorOptions): void {
    this.options = options;
    this.selection = options.value ?? [];
  }

  /** Warehouse mode loads all areas at once and searches them on the device. */
  get searchesOnServer(): boolean {
    return !this.bizParams.isWmsMode();
  }

  get status(): 'loading' | 'loaded' | 'failed' {
    if (this.list.failedPage) return 'failed';
    return this.list.isLoading || !this.list.pageNo ? 'loading' : 'loaded';
  }

  @computed private get groups(): AreaGroup[] {
    return [...groupBy(this.list.rows, ({ areaCode }) => areaCode)].map(([areaCode, rows]) => ({
      areaCode,
      data: rows.map(({ item }) => item),
      locats: [],
    }));
  }

  @computed get sections(): AreaGroup[] {
    const sought = searchTermOf(this.searchText);
    const narrow = (group: AreaGroup) => ({
      ...group,
      data: group.data.filter(({ name }) => containsText(name, sought)),
    });
    const suggested = removeDisabledFromGroups(this.options.unshiftData ?? [], this.isRemoveDisabled);
    const loaded = this.searchesOnServer ? this.groups : this.groups.map(narrow);
    return [...suggested.map(narrow), ...loaded].filter(({ data }) => data.length > 0);
  }

  isSelected(item: LocationItem): boolean {
    const { multiSelect, value, ids = [] } = this.options;
    if (multiSelect) return this.selection.some(hasId(item.id));
    return [value?.[0]?.id, ...ids].some((id) => hasId(id)(item));
  }

  @action toggleSelect(item: LocationItem): void {
    const others = this.selection.filter((other) => !hasId(item.id)(other));
    this.selection = others.length < this.selection.length ? others : [...others, item];
  }

  @action setSearchText(text: string): void {
    this.searchText = text;
  }

  /** Loads the first page or appends the next one. A failure rejects. */
  async getList(append = false): Promise<void> {
    const searchKey = searchTermOf(this.searchText);
    const fetchRows = async ({ pageNo }: PageRequest) => {
      const { groups, isLast } = await this.fetchPage(pageNo, searchKey);
      return {
        rows: groups.flatMap(({ areaCode, data }) => data.map((item) => ({ areaCode, item }))),
        isLast,
      };
    };
    await this.list.load(!append, fetchRows, searchKey);
  }

  private get isRemoveDisabled(): boolean {
    return this.options.isRemoveDisabled ?? true;
  }

  private async fetchPage(page: number, searchKey: string): Promise<LoadedPage> {
    if (this.bizParams.isWmsMode()) return { groups: await this.fetchAreas(), isLast: true };
    const { isRemoveDisabled } = this;
    const untitled = (items: LocationItem[]) => [
      { areaCode: '', locats: [], data: isRemoveDisabled ? items.filter(isEnabled) : items },
    ];
    if (this.bizParams.locationMode() === String(LocationModel.location)) {
      const params = buildShippingSpaceParams({ searchKey, isRemoveDisabled });
      const { dataList = [] } = await this.goodsPropsApi.fetchShippingSpaceList(params);
      const items = dataList.map(({ id, sid, name, delflag }) => ({
        id: Number(sid),
        sid: Number(id),
        name,
        delFlag: String(delflag) === '1' ? 1 : 0,
      }));
      return { groups: untitled(items), isLast: true };
    }
    const params = buildQueryLocationParams({ page, pageSize: PAGE_SIZE, searchKey, isRemoveDisabled });
    const rows = (await this.goodsApi.fetchStockList(params)).data?.rows ?? [];
    const items = rows.map(({ locationId: id, locationName: name, delFlag = 0 }) => ({ id, name, delFlag }));
    return { groups: untitled(items), isLast: rows.length < PAGE_SIZE };
  }

  private async fetchAreas(): Promise<AreaGroup[]> {
    const { invId, isShowDefaultLocation, needRemoveSpecialLoc } = this.options;
    const { data } = await this.invLocatApi.getStockList({
      curpageno: 1,
      pagesize: SINGLE_PAGE_SIZE,
      jsonParam: { invId: invId || this.userStore.user?.invid },
    });
    const areas = (data?.rows ?? [])
      .slice(isShowDefaultLocation ? 0 : 1)
      .map(({ areaCode, locats = [] }) => ({ areaCode, data: locats, locats: [] }));
    return removeDisabledFromGroups(areas, this.isRemoveDisabled).map((group, index) =>
      needRemoveSpecialLoc && index === 0 ? { ...group, data: filterOutSpecialLoc(group.data) } : group,
    );
  }
}
