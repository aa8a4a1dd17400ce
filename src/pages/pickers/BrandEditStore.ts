import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { DictType } from '@client/contract/goodsBaseData';
import type { Id } from '@client/contract/session';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';

export interface BrandItem {
  id: Id;
  name: string;
  /** True: disabled. */
  delflag: boolean;
}

const PAGE_SIZE = 30;

/** The brand dictionary: its pages, and adding, renaming, disabling and enabling a brand. */
@injectable()
export class BrandEditStore {
  static moduleName = 'brand';

  @observable.ref brandList: BrandItem[] = [];
  @observable.ref currentBrandItem: Partial<BrandItem> = {};
  @observable isShowDisableItem = false;
  /** False while a brand is being added. */
  @observable isEdit = false;
  @observable refreshState = RefreshState.Idle;
  /** The last page that was loaded. */
  curpageno = 1;
  private readonly requests = new LatestRequest();

  constructor(private readonly goodsBaseDataApi: GoodsBaseDataApi) {
    makeObservable(this);
  }

  async getBrandListData(more = false): Promise<void> {
    const curpageno = more ? this.curpageno + 1 : 1;
    const isNewest = this.requests.start();
    this.setRefreshState(more ? RefreshState.FooterRefreshing : RefreshState.Idle);
    try {
      const { dataList = [] } = await this.goodsBaseDataApi.queryDictList({
        typeid: DictType.brand,
        curpageno,
        pagesize: PAGE_SIZE,
        ...(!this.isShowDisableItem && { delflag: 0 }),
      });
      if (!isNewest()) return;
      const brands = dataList.map((brand) => ({ ...brand, delflag: Boolean(Number(brand.delflag)) }));
      runInAction(() => {
        this.curpageno = curpageno;
        this.brandList = more ? [...this.brandList, ...brands] : brands;
        this.refreshState = brands.length < PAGE_SIZE ? RefreshState.NoMoreData : RefreshState.Idle;
      });
    } catch (error) {
      if (!isNewest()) return;
      this.setRefreshState(RefreshState.Failure);
      throw error;
    }
  }

  /** Saves `currentBrandItem`. Editing a disabled brand also enables it. */
  async editBrand(): Promise<void> {
    const { id, name, delflag } = this.currentBrandItem;
    if (!name?.trim()) throw new Error(i18n.t('_goods.nameCanNotBeEmpty'));
    await this.save(this.isEdit ? 'edit' : 'add', { id, name, delflag: !this.isEdit && delflag });
    await this.getBrandListData();
  }

  /** Disables an enabled brand or enables a disabled one, then reloads the first page. */
  async enableBrand(item: BrandItem): Promise<void> {
    await this.save('edit', { ...item, delflag: !item.delflag });
    await this.getBrandListData();
  }

  /** Like `enableBrand`, but changes the row in place, so that the pages loaded so far stay. */
  async onFooterRefresh(item: BrandItem): Promise<void> {
    const changed = { ...item, delflag: !item.delflag };
    await this.save('edit', changed);
    runInAction(() => {
      this.brandList = this.brandList.map((brand) => (brand.id === item.id ? changed : brand));
    });
  }

  private save(saveAction: 'add' | 'edit', { id, name, delflag }: Partial<BrandItem>) {
    return this.goodsBaseDataApi.saveDictFull({
      jsonparam: { id, name, action: saveAction, delflag: delflag ? 1 : 0, typeid: DictType.brand },
    });
  }

  @action private setRefreshState(state: RefreshState): void {
    this.refreshState = state;
  }
}
