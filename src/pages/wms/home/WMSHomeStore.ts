/*
 * Holds the state of the basic warehouse home: the figures of today, the loading flag, and the
 * menus sorted into sections and a dock. The permitted menus come from `permittedMenus`, and the
 * constants `SECTIONS` and `DOCK` decide by route where each one appears. A permitted menu whose
 * route is in neither constant is not shown. Figures arrive only through `load`, which the view
 * has to call.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { HomePageData } from '@client/contract/home';
import { AppMode } from '@client/contract/values';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { computed, makeObservable, observable, runInAction } from 'mobx';
import type { RouteName } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { HomeApi } from '@/pages/home/HomeApi';
import type { HomeMenu } from './HomeMenu';
import { permittedMenus } from './permittedMenus';

/** One tile that opens one page, or a choice of several. */
export interface MenuGroup {
  /**
   * The id of the first permitted page, also when the tile stands for several.
   */
  menuPermissionId: string;
  title: string;
  iconName: GlyphName;
  /**
   * `sections` never puts an empty list here.
   */
  menus: HomeMenu[];
}

/** The pages of each section. Pages in an inner list share a tile. */
const SECTIONS: { text: TextKey; routes: (RouteName | { text: TextKey; routes: RouteName[] })[] }[] = [
  {
    text: '_warehouse.inAndOut',
    routes: [
      'SaleBillForm',
      'SaleBillByOrderList',
      'SaleDeliverNewOwe',
      'PurchaseBillByOrderList',
      {
        text: '_warehouse.transfers',
        routes: ['TransferOutList', 'TransferInList', 'TransferOutByRequireGoods'],
      },
    ],
  },
  {
    text: 'stock',
    routes: [
      'GoodsList',
      'InventoryListScreen',
      { text: '_warehouse.locations', routes: ['EditStorage', 'PrintStorageCode'] },
    ],
  },
];

/**
 * The order here is the order in the dock.
 */
const DOCK: RouteName[] = ['WMSSearchGoods', 'VAVUzo_WarehouseAdmin'];

/** The home of the warehouse application. */
@injectable()
export class WMSHomeStore {
  /**
   * Only the assignment is observed, not the fields inside, so a change must replace the whole
   * object.
   */
  @observable.ref figures: Partial<HomePageData> = {};
  @observable loading = false;

  constructor(
    private readonly homeApi: HomeApi,
    private readonly permissionSvc: PermissionSvc,
    private readonly bizParamsStore: BizParamsStore,
    readonly userStore: UserStore,
  ) {
    // MobX needs this call for the decorators above to take effect.
    makeObservable(this);
  }

  /** What the user may open here. */
  @computed private get menus(): HomeMenu[] {
    return permittedMenus(AppMode.WMS, this.bizParamsStore, this.permissionSvc);
  }

  /**
   * Keeps the order of `routes`, not that of `menus`. A route without a permitted menu becomes an
   * empty list, which `flatMap` drops.
   */
  private menusTo(routes: readonly RouteName[]): HomeMenu[] {
    return routes.flatMap((route) => this.menus.find((menu) => menu.route === route) ?? []);
  }

  /**
   * Tiles without a permitted page are left out, then sections without tiles, so no empty card is
   * drawn.
   */
  get sections(): { title: string; groups: MenuGroup[] }[] {
    return SECTIONS.map(({ text, routes }) => ({
      title: i18n.t(text),
      groups: routes.flatMap((entry): MenuGroup[] => {
        // With only `TransferInList` permitted, the transfers tile keeps its group title but takes
        // the id and icon of that page.
        const menus = this.menusTo(typeof entry === 'string' ? [entry] : entry.routes);
        const [first] = menus;
        if (!first) return [];
        const title = typeof entry === 'string' ? first.title : i18n.t(entry.text);
        return [{ menuPermissionId: first.menuPermissionId, iconName: first.iconName, title, menus }];
      }),
    })).filter(({ groups }) => groups.length > 0);
  }

  get dock(): HomeMenu[] {
    return this.menusTo(DOCK);
  }

  /** What the user's warehouse has to do today. */
  async load(): Promise<void> {
    // A failed request leaves the old figures in place and passes the error on to the caller.
    this.setLoading(true);
    const today = dateUtil.currentDate();
    const shopIds = [String(this.userStore.user?.invid ?? '')];
    try {
      const { data } = await this.homeApi.homePageData({
        jsonParam: { prodate1: today, prodate2: today, shopIds },
      });
      // Code after an `await` is no longer part of an action, so the change needs its own.
      runInAction(() => {
        this.figures = data ?? {};
      });
    } finally {
      this.setLoading(false);
    }
  }

  private setLoading(loading: boolean) {
    runInAction(() => {
      this.loading = loading;
    });
  }
}
