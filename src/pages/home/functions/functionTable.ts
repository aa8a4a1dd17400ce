import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import type { HomeFunction } from '@/core/params/catalogues';
import { UserStore } from '@/core/session/UserStore';

const { t } = i18n;

// Names are looked up at render time, because the list outlives language changes.
const functionTable: (HomeFunction & RouteLink)[] = [
  {
    key: 'Customer',
    get name() {
      return t('customerListTitle');
    },
    screen: 'CustomerList',
    source: 'customer',
    permissionKey: permissionMap.basicMessage.customer.detail.id,
  },
  {
    key: 'GoodsList',
    get name() {
      return t('goods');
    },
    screen: 'GoodsList',
    source: 'goods',
    permissionKey: permissionMap.goodsManage.id,
  },
  {
    key: 'GoodsAnalysis',
    get name() {
      return t('_goodsList.analysis');
    },
    screen: 'GoodsAnalysis',
    source: 'chart',
    permissionKey: permissionMap.reports.salesByGoods.id,
  },
  {
    key: 'SaleBillList',
    get name() {
      return t('saleBillTicket');
    },
    screen: 'SaleBillList',
    source: 'bill',
    permissionKey: permissionMap.sale.detail.id,
  },
  {
    key: 'SaleOrderBillList',
    get name() {
      return t('_billing.saleOrderBill');
    },
    screen: 'SaleOrderBillList',
    source: 'bill',
    permissionKey: permissionMap.saleOrder.detail.id,
  },
  {
    key: 'SaleBillByOrderList',
    get name() {
      return t('_billing.saleByOrderBill');
    },
    screen: 'SaleBillByOrderList',
    source: 'truck',
    permissionKey: permissionMap.sale.byOrder.id,
  },
  {
    key: 'SaleOrderDetailsList',
    get name() {
      return t('saleOrderDetails');
    },
    screen: 'SaleOrderDetailsList',
    source: 'chart',
    permissionKey: permissionMap.saleOrder.detail.id,
  },
  {
    key: 'SaleOrderByStockoutQueryList',
    get name() {
      return t('orderShortages');
    },
    screen: 'SaleOrderByStockoutQueryList',
    source: 'warehouse',
    permissionKey: permissionMap.saleOrder.detail.id,
  },
  {
    key: 'PersonalCenter',
    get name() {
      return t('_mine.title');
    },
    screen: 'PersonalCenter',
    source: 'shop',
  },
  {
    key: 'PrintTemplateScreen',
    get name() {
      return t('_printing.settings');
    },
    screen: 'PrintTemplateScreen',
    source: 'print',
  },
  {
    key: 'Setting',
    get name() {
      return t('BJzyJw');
    },
    screen: 'Setting',
    source: 'settings',
  },
];

/** Only the general manager may authorise mobile numbers, whatever permissions others have. */
const authorisedMobiles: HomeFunction & RouteLink = {
  key: 'AuthcodeManager',
  get name() {
    return t('_mine.authMagage');
  },
  get screen() {
    return container.resolve(UserStore).isProProductMode ? 'AuthcodeManagerPro' : 'AuthcodeManager';
  },
  source: 'settings',
  payLoad: { isFirstBind: false },
};

/** The functions of the client, in the order in which they are shown. */
export function getFunctionList(): HomeFunction[] {
  return container.resolve(UserStore).isGM ? [...functionTable, authorisedMobiles] : functionTable;
}
