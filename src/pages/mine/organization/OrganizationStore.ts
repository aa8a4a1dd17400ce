/*
 * Keeps the shops, each with its own staff, and works out the sections that the lists show. A full
 * load fetches shops and staff side by side and joins them by shop id; later changes reload or
 * patch single shops. Each change replaces the array and the objects it touches, which is what
 * observers react to. Answers that a newer request has overtaken are dropped. The search text
 * takes part in every staff request.
 */
import { injectable } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { searchTermOf } from '@client/base/util/appUtils';
import { sameId } from '@client/base/util/sameId';
import type { Shop, ShopStaff } from '@client/contract/shops';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { SellerApi } from '@/core/api/SellerApi';
import { ShopApi } from '@/core/api/ShopApi';
import { DBSvc } from '@/core/database/DBSvc';
import { UserStore } from '@/core/session/UserStore';
import { operateSeller } from '../seller/staffChanges';
import { operateShop } from '../shop/shopChanges';
import { isDisabled, type Operation } from './enabling';

/**
 * The added fields exist only on the client. The staff stay in `staffList` while hidden, so the
 * header can still count them.
 */
export interface OrgShop extends Shop {
  staffList: readonly ShopStaff[];
  isLoadingStaff: boolean;
  isDisplayStaff: boolean;
}

/**
 * `data` holds the rows to draw, and can be empty although the shop has staff.
 */
export interface OrgSection {
  index: number;
  shopData: OrgShop;
  data: readonly ShopStaff[];
}

/** The shops with their staff. With a search text, only the staff that match. */
@injectable()
export class OrganizationStore {
  /**
   * Only a new array is noticed. Changing a shop or a staff member in place would leave the screen
   * as it was.
   */
  @observable.ref data: readonly OrgShop[] = [];
  /**
   * Setting it loads nothing; the next request for staff reads it.
   */
  @observable searchText = '';
  @observable state: 'loading' | 'loaded' | 'failed' = 'loading';

  private readonly requests = new LatestRequest();
  /**
   * One per shop, so that reloading one shop doesn't make the answer for another count as
   * outdated.
   */
  private readonly staffRequests = new Map<string, LatestRequest>();

  constructor(
    private readonly userStore: UserStore,
    private readonly shopApi: ShopApi,
    private readonly sellerApi: SellerApi,
    private readonly dbSvc: DBSvc,
  ) {
    makeObservable(this);
  }

  @computed get sections(): OrgSection[] {
    return this.data.map((shopData, index) => ({
      index,
      shopData,
      data: shopData.isDisplayStaff ? shopData.staffList : [],
    }));
  }

  /** The shops in which a search found staff. */
  @computed get foundSections(): OrgSection[] {
    // Filtering comes before numbering, so the first shop shown has index 0. Whether a shop is
    // folded is ignored, or matches could stay hidden.
    return this.data
      .filter(({ staffList }) => staffList.length > 0)
      .map((shopData, index) => ({ index, shopData, data: shopData.staffList }));
  }

  @action setSearchText(text: string): void {
    this.searchText = text;
  }

  /** Loads all shops and their staff. After a failure the previous ones stay. */
  async load(): Promise<void> {
    // With a quick search for "Y0" and then "Y005", a late answer to the first must not replace
    // the second.
    const isNewest = this.requests.start();
    this.setState('loading');
    try {
      // Neither half is shown alone, since the staff are sorted into the shops once both have
      // arrived.
      const [{ dataList = [] }, staff] = await Promise.all([
        this.shopApi.getShopListData({ curpageno: 1, pagesize: 0 }),
        this.fetchStaff(),
      ]);
      if (isNewest()) this.showShops(dataList, staff);
    } catch (error) {
      // The failure of an overtaken load is swallowed, because the newer one now decides the
      // state.
      if (!isNewest()) return;
      this.setState('failed');
      // The state only marks the failure; the caller gets the error to report it.
      throw error;
    }
  }

  async loadStaff(shopId: string): Promise<void> {
    // The shop's earlier instance is reused, as a fresh one couldn't tell that older requests are
    // still running.
    const requests = this.staffRequests.get(shopId) ?? new LatestRequest();
    this.staffRequests.set(shopId, requests);
    const isNewest = requests.start();
    this.changeShop(shopId, { isLoadingStaff: true });
    try {
      const staffList = await this.fetchStaff(shopId);
      if (isNewest()) this.changeShop(shopId, { staffList });
    } finally {
      // An overtaken request leaves the indicator on, because the newer one is still loading.
      if (isNewest()) this.changeShop(shopId, { isLoadingStaff: false });
    }
  }

  /** Reloads the shop that a saved staff member now belongs to, and the one that listed them so far. */
  async followStaffChange({ id, depid }: { id: string; depid: string }): Promise<void> {
    // For a move from shop 1 to shop 2, the first test finds shop 2 and the second finds shop 1.
    // Reloading only the new shop would list the person twice. Someone just added is found by the
    // first test alone.
    const changed = this.data.filter(
      (shop) => sameId(shop.depid, depid) || shop.staffList.some((staff) => sameId(staff.id, id)),
    );
    await Promise.all(changed.map((shop) => this.loadStaff(String(shop.id))));
  }

  async operateStaff({ id }: ShopStaff, operation: Operation): Promise<void> {
    const delflag = await operateSeller(this.sellerApi, this.dbSvc, String(id), operation);
    // The code after an await is outside any action, so the change needs its own.
    runInAction(() => {
      this.data = this.data.map((shop) => ({
        ...shop,
        staffList: shop.staffList.map((staff) => (sameId(staff.id, id) ? { ...staff, delflag } : staff)),
      }));
    });
  }

  operateShop(shop: Shop): Promise<void> {
    return operateShop(this.shopApi, this.userStore, shop);
  }

  toggleStaff({ id, isDisplayStaff }: OrgShop): void {
    this.changeShop(id, { isDisplayStaff: !isDisplayStaff });
  }

  private async fetchStaff(shopId?: string): Promise<ShopStaff[]> {
    // An empty term is sent as undefined, which means no filter by name. Without a shopId the
    // request covers the staff of all shops.
    const nameLike = searchTermOf(this.searchText) || undefined;
    const { data } = await this.shopApi.fetchShopStaffList({ shopId, nameLike });
    return data?.rows ?? [];
  }

  /**
   * A reload keeps what the user folded or unfolded, read from the old data before it is replaced.
   * A shop seen for the first time starts unfolded unless it is disabled. Staff whose shopId
   * matches no shop are not shown.
   */
  @action private showShops(shops: readonly Shop[], staff: readonly ShopStaff[]): void {
    this.state = 'loaded';
    this.data = shops.map((shop) => ({
      ...shop,
      staffList: staff.filter(({ shopId }) => sameId(shopId, shop.id)),
      isLoadingStaff: false,
      isDisplayStaff: this.data.find(({ id }) => sameId(id, shop.id))?.isDisplayStaff ?? !isDisabled(shop),
    }));
  }

  @action private changeShop(id: string, changes: Partial<OrgShop>): void {
    this.data = this.data.map((shop) => (sameId(shop.id, id) ? { ...shop, ...changes } : shop));
  }

  @action private setState(state: OrganizationStore['state']): void {
    this.state = state;
  }
}
