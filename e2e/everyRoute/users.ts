import type { RouteName } from '@/core/navigation/RouteParamList';
import { SEPARATE_DELIVERY_LOGIN } from '../../local-server/seed/accounts';
import type { ClientOptions } from '../ClientPage';
import { deliverySamples } from '../routeSamples/deliverySamples';
import { warehouseProSamples } from '../routeSamples/warehouseProSamples';
import { warehouseSamples } from '../routeSamples/warehouseSamples';

const KEEPER = '13800000011';

/** Who opens the pages: the owners of three companies, and a keeper in both warehouse applications. */
export const users = {
  owner: { login: '13800000001' },
  /** Sells to the owner's company, and arranges the home in groups. */
  provider: { login: '13800000019' },
  /** Delivers sales bills separately, and limits the stock by colour and size. Its data is English. */
  deliverer: { login: SEPARATE_DELIVERY_LOGIN, language: 'en' },
  wms: { login: KEEPER },
  wmsPro: { login: KEEPER, warehouseApp: true },
} satisfies Record<string, ClientOptions>;

export type User = keyof typeof users;

const providerPages: readonly string[] = [
  'HomeCustom',
  'PartnerCustomerSales',
  'PartnerCustomerStock',
  'PartnerSaleByCustomer',
  'PartnerSaleByGoods',
  'PartnerStockByCustomer',
  'PartnerStockByGoods',
  'StyleInventoryDetail',
  'StyleSalesDetail',
] satisfies RouteName[];

const delivererPages: readonly string[] = [
  'PackageTrackDeliveryDetail',
  'StockInDetail',
  'StockOutDetail',
] satisfies RouteName[];

const wmsPages: readonly string[] = [
  'EditStorage',
  'PrintStorageCode',
  'VAVUzo_WarehouseAdmin',
  'WMSSearchGoods',
] satisfies RouteName[];

/** Pages from the route tables of the warehouse that the owner opens. */
const ownerPages: readonly string[] = [
  'PositionAdmin',
  'ReviceReturnGoods',
  'ShelfAdmin',
  'ShippingSpaceList',
  'WMSModule',
] satisfies RouteName[];

function userOf(route: string): User {
  if (providerPages.includes(route)) return 'provider';
  if (wmsPages.includes(route)) return 'wms';
  if (ownerPages.includes(route)) return 'owner';
  if (route in warehouseSamples || route in warehouseProSamples) return 'wmsPro';
  return route in deliverySamples || delivererPages.includes(route) ? 'deliverer' : 'owner';
}

/** Pages of another user that look different when these users open them. */
const changedPages: Partial<Record<User, readonly string[]>> = {
  wms: [
    'GoodsDetails',
    'GoodsForm',
    'GoodsList',
    'GoodsStatisticsScreen',
    'HomeTab',
    'InventoryFormScreen',
    'InventoryListScreen',
    'NewBillDetail',
    'PurchaseBillByOrderForm',
    'PurchaseBillByOrderList',
    'SaleBillByOrderForm',
    'SaleBillByOrderList',
    'SaleBillForm',
    'SaleDeliverNewOwe',
    'SelectMatDetail',
    'SelectMats',
    'TransferOutByRequireGoods',
    'TransferOutForm',
    'TransferOutFormByRequireGoods',
    'TransferOutList',
  ] satisfies RouteName[],
  wmsPro: [
    'HomeTab',
    'InventoryFormScreen',
    'InventoryHandleListScreen',
    'InventoryListScreen',
    'PurchaseBillByOrderForm',
    'PurchaseBillByOrderList',
    'PurchaseBillForm',
    'PurchaseBillList',
    'PurchaseOrderBySaleOrderForm',
    'PurchaseOrderBySaleOrderList',
    'ReviceReturnGoods',
    'SaleReturnGoodsNotiForm',
    'SaleReturnNoti',
    'Setting',
    'TransferInForm',
    'TransferInList',
  ] satisfies RouteName[],
};

/**
 * Every page is opened by its own user on both devices. Users in `changedPages` also open the pages listed there,
 * but only on a phone.
 */
export const opens = (user: User, device: 'phone' | 'pad', route: string): boolean =>
  userOf(route) === user || Boolean(device === 'phone' && changedPages[user]?.includes(route));
