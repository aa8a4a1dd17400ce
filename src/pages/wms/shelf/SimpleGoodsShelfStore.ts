import { injectable } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { type ShelfRow, ShellFlag } from '@client/contract/goodsPositions';
import type { GoodsRow } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import { LocationModel } from '@client/contract/warehouse';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import type { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { GoodsApi } from '@/core/api/GoodsApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { locationMode } from '../locationStatus';
import { pictureUrls } from './pictureUrls';
import { SimpleGoodsShelfApi } from './SimpleGoodsShelfApi';
import { childrenOf, type ShelfItem } from './shelfItems';

/** Finds a style and shows which of its goods are on one position. */
@injectable()
export class SimpleGoodsShelfStore {
  readonly locationMode: number;
  @observable searchText = '';
  /** The code of the chosen style. */
  @observable selectText = '';
  /** The chosen style is shown in place of the search. */
  @observable stashEditing = false;
  /** Nothing until the goods of the chosen style have loaded. */
  @observable.ref styleShellListItem?: ShelfItem;

  readonly list = new PagedRows<GoodsRow>({
    pageSize: deviceInfoUtil.isPadSize() ? 36 : 18,
    keyOf: ({ id }) => id,
    endsOnShortPage: true,
  });
  private readonly shelfRequests = new LatestRequest();
  private goodsModel?: GoodsRow;
  private locationId: Id = 0;

  constructor(
    private readonly userStore: UserStore,
    readonly bizParamsStore: BizParamsStore,
    private readonly api: SimpleGoodsShelfApi,
    private readonly goodsApi: GoodsApi,
  ) {
    makeObservable(this);
    this.locationMode = locationMode(bizParamsStore);
  }

  get items(): readonly GoodsRow[] {
    return this.list.rows;
  }

  get refreshState(): RefreshState {
    return this.list.refreshState;
  }

  setLocationId(id: Id) {
    this.locationId = id;
  }
  @action setSearchText(text: string) {
    this.searchText = text;
  }

  /** Loads the first or the next page of goods. A single hit is opened at once. */
  load(refresh: boolean): Promise<readonly GoodsRow[]> {
    const { val: stdpricetype } = this.bizParamsStore.hasSystemParamPermission('default_stdprice');
    const jsonparam = {
      flag: '0',
      invid: this.userStore.bindInvId,
      ...(stdpricetype && { stdpricetype }),
      stylename: this.searchText,
    };
    const fetchPage = async ({ pageNo: curpageno, pageSize: pagesize }: PageRequest) => {
      const params = { curpageno, pagesize, doc_sign: 1, jsonparam } as const;
      const { dataList: rows = [] } = await this.api.fetchGoodChooseList(params);
      const show = (isFirst: boolean) => {
        if (isFirst && rows.length === 1) this.gotoEdit(rows[0]!);
      };
      return { rows, show };
    };
    return this.list.load(refresh, fetchPage, jsonparam);
  }

  @action gotoEdit(goodsModel: GoodsRow) {
    this.stashEditing = true;
    this.selectText = goodsModel.code;
    this.goodsModel = goodsModel;
    // The goods of the former style must not stand under the new code.
    this.styleShellListItem = undefined;
    void this.loadGoodsShelfInfo();
  }

  @action endEdit() {
    this.stashEditing = false;
  }

  /** Reports a failure itself. */
  async loadGoodsShelfInfo(): Promise<void> {
    const { goodsModel, locationId } = this;
    if (!goodsModel) return;
    const isLatest = this.shelfRequests.start();
    const { ok, value } = await runWithLoading(() =>
      this.goodsApi.fetchGoodsShelfInfo({ styleId: goodsModel.id, locationId }),
    );
    if (!isLatest()) return;
    runInAction(() => {
      this.styleShellListItem = ok ? this.shelfItemOf(goodsModel, value.data?.rows ?? []) : undefined;
    });
  }

  private shelfItemOf(goods: GoodsRow, shelf: readonly ShelfRow[]): ShelfItem {
    const rows = shelf.map((row) => {
      const { colorName, sizeName, styleId, colorId, sizeId, matId } = row;
      return {
        ...row,
        showUpStatus: row.flag === ShellFlag.up,
        skuInfo: { colorName, sizeName, styleId, colorId, sizeId, matId },
      };
    });
    return {
      styleCode: goods.code,
      styleName: goods.name,
      styleId: Number(goods.id),
      fileId: goods.fileid,
      url: pictureUrls(goods, goods.centerDocOriginUrls)[0],
      children: this.locationMode === LocationModel.location ? rows : childrenOf(rows, this.locationMode),
      // Intended: a style without goods counts as put away.
      showUpStatus: rows.every(({ showUpStatus }) => showUpStatus),
      skuInfos: rows.map(({ skuInfo }) => skuInfo),
    };
  }
}
