/*
 * Describes every tile that the two warehouse homes can offer: the page it opens, the rights it
 * needs, its look, and the modes in which it exists. The list is plain data, without any checks of
 * its own. `openHomeMenu` later recognises two special tiles by the id of their right, not by
 * their route. The basic home, `WMSHomeStore`, places menus by route, so a new tile for
 * `AppMode.WMS` also needs its route in `SECTIONS` or `DOCK` there. All tiles with a location-only
 * `openMode` depend on warehouse mode being on.
 */
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { permissionMap } from '@client/contract/permissions';
import { AppMode } from '@client/contract/values';
import { WMSMode } from '@client/contract/warehouse';
import type { WarehouseCount } from '@client/contract/warehouseHome';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';

/** `openHomeMenu` builds the URL of a web page when it is opened. */
type TileRoute =
  | { route: 'WebView' }
  | {
      /**
       * Builds one object type for each route name, and the index at the end turns them into a
       * union. This ties `params` to its `route`: they may be left out only if the route accepts
       * undefined, otherwise the compiler demands them. The tiles below set no `params`, so a new
       * tile for a page with required ones has to add them.
       */
      [Name in RouteName]: { route: Name } & (undefined extends RouteParams<Name>
        ? { params?: RouteParams<Name> }
        : { params: RouteParams<Name> });
    }[RouteName];

/**
 * Several tiles of the basic home share a right: `VAVUzo_WarehouseAdmin`, `EditStorage` and
 * `PrintStorageCode` all use `locationInquiry`, so there an id does not identify a single tile. In
 * the pro home each tile has a right of its own. Keep it so, because `arrange` in homeConfig finds
 * menus by id and keeps one for each id.
 */
export type HomeTile = TileRoute & {
  /** The right to the page. Its id identifies the tile in saved arrangements, so it must not change. */
  right: { id: string };
  /**
   * A key, not the text itself, so the list can be built once and does not depend on the language.
   */
  text: TextKey;
  /**
   * Typed by the glyph names, so a misspelt icon fails to compile.
   */
  icon: GlyphName;
  /**
   * The name of a count, not its value: the `VAVUzo_WaitPicking` tile names `waitPickingNum`.
   * Tiles without it have no count to show.
   */
  badge?: WarehouseCount;
  /** A short hint above the icon. */
  tip?: TextKey;
  /** The values of "wms_mode" with which the tile is offered. */
  openMode: WMSMode[];
  /** The application modes whose home has the tile. */
  modes: AppMode[];
  /** Each of these rights also opens the page, because it has functions for them. */
  otherRights?: readonly { id: string }[];
  /** The application mode in which everybody may open the page. The right then only identifies the tile. */
  openToAllIn?: AppMode;
  /** Only in the settings until the user shows it. */
  isHiddenAtFirst?: true;
};

/**
 * These arrays are shared by many tiles, so they must not be changed in place: adding a mode to
 * one of them would change every tile that uses it.
 */
const ALWAYS = [WMSMode.CLOSE, WMSMode.OPEN];
/**
 * For pages that work on locations. `EditStorage` and `PrintStorageCode` need this for another
 * reason too: they carry the id of `locationInquiry`, which `openHomeMenu` sends to a page of
 * positions while warehouse mode is off.
 */
const WITH_LOCATIONS = [WMSMode.OPEN];
const PRO = [AppMode.WMS_PRO];
/**
 * The mode for which `WMSHomeStore` asks for its menus.
 */
const BASIC = [AppMode.WMS];
/**
 * A tile with both modes has one entry, so its right, text, icon and place in the order are the
 * same in both homes. Finding goods opens a different page in each home, and therefore has two
 * entries.
 */
const BOTH = [AppMode.WMS, AppMode.WMS_PRO];

/**
 * Rights are taken from `permissionMap` instead of being written as ids, so that the tiles and the
 * checks elsewhere compare the same values.
 */
const { warehouse, purchase, purchaseOrder, transferIn, transferOut, inventory, returnNotice, sendGoods } =
  permissionMap;

/** The tiles of both warehouse homes, in their first order. */
export const homeTiles: readonly HomeTile[] = [
  {
    route: 'VAVUzo_WaitPicking',
    right: warehouse.pages.waitPicking,
    text: 'toPickStatus',
    icon: 'peihuoliebiao',
    badge: 'waitPickingNum',
    openMode: ALWAYS,
    modes: PRO,
  },
  {
    route: 'VAVUzo_PickingTasks',
    right: warehouse.pages.pickingTasks,
    text: 'pickingTasks',
    icon: 'kaishijianhuo',
    badge: 'pickingTaskNum',
    openMode: ALWAYS,
    modes: PRO,
  },
  {
    route: 'VAVUzo_RequireGoodsPicking',
    right: warehouse.pages.requireGoodsPicking,
    text: 'pickStockRequests',
    icon: 'shop',
    badge: 'requireGoodsPickingNum',
    openMode: ALWAYS,
    modes: PRO,
  },
  {
    route: 'VAVUzo_SendGoods',
    right: warehouse.pages.sendGoods,
    text: '_warehouse.sendGoods',
    icon: 'truck',
    badge: 'sendGoodsNum',
    openMode: ALWAYS,
    modes: PRO,
  },
  {
    route: 'SaleBillForm',
    right: permissionMap.sale.add,
    text: '_home.newSale',
    icon: 'edit',
    openMode: ALWAYS,
    modes: BASIC,
  },
  {
    route: 'SaleBillByOrderList',
    right: permissionMap.sale.byOrder,
    text: '_warehouse.ordersToDeliver',
    icon: 'truck',
    openMode: ALWAYS,
    modes: BASIC,
  },
  {
    route: 'SaleDeliverNewOwe',
    right: sendGoods.send,
    text: '_statistics.owe',
    icon: 'parcel',
    openMode: ALWAYS,
    modes: BASIC,
  },
  {
    route: 'PurchaseBillByOrderList',
    right: purchaseOrder.detail,
    text: '_billing.purchaseByOrderBill',
    icon: 'warehouse',
    openMode: ALWAYS,
    modes: BOTH,
    otherRights: [purchase.add],
  },
  {
    route: 'PurchaseOrderBySaleOrderList',
    right: purchaseOrder.add,
    text: 'purchaseBySalesOrder',
    icon: 'customer',
    openMode: ALWAYS,
    modes: PRO,
  },
  {
    route: 'PurchaseBillList',
    right: purchase.detail,
    text: '_home.purchaseBills',
    icon: 'bill',
    openMode: ALWAYS,
    modes: PRO,
  },
  {
    route: 'TransferInList',
    right: transferIn.done.detail,
    text: 'transferIn',
    icon: 'transfer',
    badge: 'transferInNum',
    openMode: ALWAYS,
    modes: BOTH,
    otherRights: [transferIn.wait.save],
  },
  {
    route: 'TransferOutList',
    right: transferOut.detail,
    text: '_billing.transferOutBill',
    icon: 'upload',
    openMode: ALWAYS,
    modes: BASIC,
    otherRights: [transferOut.add],
  },
  {
    route: 'TransferOutByRequireGoods',
    right: transferOut.add,
    text: 'transferOutByRequest',
    icon: 'truck',
    openMode: ALWAYS,
    modes: BASIC,
  },
  {
    route: 'SaleReturnNoti',
    right: returnNotice.detail,
    text: 'customerReturnNotices',
    icon: 'return',
    openMode: ALWAYS,
    modes: PRO,
    otherRights: [returnNotice.add],
  },
  {
    route: 'ReviceReturnGoods',
    right: warehouse.receiveReturn,
    text: '_warehouse.receiveReturns',
    icon: 'warehouse',
    badge: 'receiveReturnNum',
    openMode: ALWAYS,
    modes: PRO,
  },
  {
    route: 'VAVUzo_OnShellList',
    right: warehouse.pages.putAway,
    text: '_warehouse.putAway',
    icon: 'kuaisushangjia-wmspro',
    openMode: WITH_LOCATIONS,
    modes: PRO,
  },
  {
    route: 'VAVUzo_WarehouseAdmin',
    right: warehouse.locationInquiry,
    text: 'manageLocations',
    icon: 'grid',
    openMode: ALWAYS,
    modes: BOTH,
  },
  {
    route: 'EditStorage',
    right: warehouse.locationInquiry,
    text: '_warehouse.editLocations',
    icon: 'edit',
    openMode: WITH_LOCATIONS,
    modes: BASIC,
  },
  {
    route: 'PrintStorageCode',
    right: warehouse.locationInquiry,
    text: 'printLocationLabel',
    icon: 'print',
    openMode: WITH_LOCATIONS,
    modes: BASIC,
  },
  {
    route: 'VAVUzo_SearchGoods',
    right: warehouse.searchGoods,
    text: '_warehouse.findGoods',
    icon: 'search',
    openMode: ALWAYS,
    modes: PRO,
  },
  {
    route: 'WMSSearchGoods',
    right: warehouse.searchGoods,
    text: '_warehouse.findGoods',
    icon: 'search',
    openMode: ALWAYS,
    modes: BASIC,
  },
  {
    route: 'VAVUzo_StockTransferList',
    right: warehouse.pages.moveGoods,
    text: '_warehouse.moves',
    icon: 'sort',
    openMode: WITH_LOCATIONS,
    modes: PRO,
  },
  {
    route: 'VAVUzo_StockInventoryList',
    right: warehouse.pages.countLocations,
    text: 'locationStockCount',
    icon: 'check',
    openMode: WITH_LOCATIONS,
    modes: PRO,
  },
  {
    route: 'InventoryListScreen',
    right: inventory.edit,
    text: '_home.stockCounts',
    icon: 'copy',
    openMode: ALWAYS,
    modes: BOTH,
    otherRights: [inventory.add, inventory.handle],
    openToAllIn: AppMode.WMS_PRO,
  },
  {
    route: 'VAVUzo_InvWaterFlow',
    right: warehouse.pages.movements,
    text: '_warehouse.movements',
    icon: 'chart',
    openMode: WITH_LOCATIONS,
    modes: PRO,
    isHiddenAtFirst: true,
  },
  {
    route: 'VAVUzo_TrackPackage',
    right: warehouse.pages.trackPackage,
    text: 'parcelStatus',
    icon: 'parcel',
    openMode: ALWAYS,
    modes: PRO,
  },
  {
    route: 'LostAndFoundFind',
    right: warehouse.findPackage,
    text: '_warehouse.findParcels',
    icon: 'weidianliang',
    openMode: ALWAYS,
    modes: PRO,
  },
  {
    route: 'WebView',
    right: warehouse.productionInbound,
    text: '_warehouse.productionInbound',
    icon: 'supplier',
    openMode: ALWAYS,
    modes: PRO,
    isHiddenAtFirst: true,
  },
  {
    route: 'GoodsList',
    right: permissionMap.goodsManage,
    text: 'goods',
    icon: 'goods',
    openMode: ALWAYS,
    modes: BASIC,
  },
];
