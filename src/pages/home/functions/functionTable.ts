/*
 * Holds the static table of the app's functions and turns its rows into the items that pages list
 * and open. `getFunctionList` drops the rows whose `when` refuses the current user. Rights,
 * sensitive fields and system parameters are only copied to the item, and `isGranted` and
 * `isOffered` check them later. Items find their way back to the table by key, so `toFunctionItem`
 * and `getFunctionSections` have to derive it in the same way. `entryOf` reads the table directly
 * by route and applies none of these conditions.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { permissionMap } from '@client/contract/permissions';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import type { PlainRouteName, RouteLink } from '@/core/navigation/RouteParamList';
import type { HomeFunction } from '@/core/params/catalogues';
import { UserStore } from '@/core/session/UserStore';
import type { GroupEntry } from '../function-groups/GroupTable';

/**
 * One heading with its items, as `getFunctionSections` returns it. The `title` is already
 * translated, so sections have to be built again after a language change, unlike the items, whose
 * `name` is a getter.
 */
export interface FunctionSection {
  title: string;
  data: HomeFunction[];
}

/** The route of a web page; `resolveFunctionItemPayLoad` builds its URL when it is opened. */
type WebLink = { screen: 'WebView' };

/**
 * Joins a route, with its `payLoad` if it has one, to what a list needs to show it.
 * `toFunctionItem` takes out `text`, `icon`, `right` and `when` and passes the other fields on, so
 * a field added here also reaches the item unless it is taken out there.
 */
export type FunctionRow = (RouteLink | WebLink) &
  Pick<HomeFunction, 'sensitiveField' | 'systemParamsField' | 'supportModes'> & {
    /** Stored in users' layouts, so it must never change. The route name by default. */
    key?: string;
    /**
     * The key of the label, not the label itself, so the table does not depend on the language in
     * use when the module loads.
     */
    text: TextKey;
    icon: GlyphName;
    /**
     * A list of ids means that any one of them is enough. A row without `right` gets no
     * `permissionKey`, and `isGranted` then skips the permission check.
     */
    right?: { id: string | readonly string[] };
    /** A condition that permissions cannot express. */
    when?(userStore: UserStore): boolean;
  };

/**
 * Some nodes of the map are rights and also hold narrower ones: `goodsManage` serves as a right
 * below, and so does `goodsManage.checkInv`. `anyOf` reads the `id` of the direct children only,
 * so a nested group has to be spelled out, as the row for `TransferInList` does.
 */
const { sale, saleOrder, purchase, purchaseOrder, basicMessage, goodsManage, billCenter } = permissionMap;
const { returnNotice, transferIn, transferOut } = permissionMap;

/** For a page with several functions, each behind a right of its own. */
export const anyOf = (rights: Record<string, { id: string }>) => ({
  id: Object.values(rights).map(({ id }) => id),
});

const hasOldFactoryPages = ({ basicDictModel }: UserStore) =>
  Boolean(basicDictModel.factoryErpUrl && !basicDictModel.factoryErpUrlNew);

/** Every function of the client, by section and in display order. */
const functionTable: { text: TextKey; rows: FunctionRow[] }[] = [
  {
    text: 'sale',
    rows: [
      { screen: 'SaleBillForm', text: '_home.newSale', icon: 'edit', right: sale.add },
      { screen: 'SaleBillList', text: 'saleBillTicket', icon: 'bill', right: sale.detail },
      { screen: 'SalePendingBillList', text: '_home.heldSales', icon: 'unremember', right: sale.pending },
      {
        key: 'SaleOrderBill',
        screen: 'SaleOrderBillForm',
        text: '_home.newOrder',
        icon: 'calendar',
        right: saleOrder.add,
      },
      { screen: 'SaleOrderBillList', text: '_home.saleOrders', icon: 'copy', right: saleOrder.detail },
      {
        screen: 'SaleOrderPendingBillList',
        text: '_home.heldOrders',
        icon: 'unremember',
        right: saleOrder.pending,
      },
      // `BizParamsStore.functionList` sets the route and the right by the delivery mode.
      { key: 'DeliverImmediately', screen: 'SaleBillByOrderList', text: 'deliverGoods', icon: 'truck' },
      // Where deliveries are separate bills, the entry above opens the sales bills with owed goods.
      {
        screen: 'SaleBillByOrderList',
        text: '_warehouse.ordersToDeliver',
        icon: 'parcel',
        right: sale.byOrder,
        systemParamsField: 'sales_deliver_separate_mode',
      },
      {
        screen: 'SaleOrderDetailsList',
        text: 'saleOrderDetails',
        icon: 'peihuoliebiao',
        right: billCenter.saleOrder.byDetail,
      },
      {
        screen: 'SaleOrderByStockoutQueryList',
        text: 'orderShortages',
        icon: 'warning',
        right: saleOrder.detail,
      },
      {
        screen: 'SaleReturnNoti',
        text: 'customerReturnNotices',
        icon: 'unremember',
        right: anyOf({ detail: returnNotice.detail, add: returnNotice.add }),
      },
      {
        screen: 'ReviceReturnGoods',
        text: '_warehouse.receiveReturns',
        icon: 'unremember',
        right: permissionMap.warehouse.receiveReturn,
      },
      { screen: 'LogisticsBillList', text: '_logistics.list', icon: 'parcel', right: sale.detail },
      { screen: 'PackageTrackList', text: '_logistics.parcelGoods', icon: 'parcel', right: sale.detail },
      {
        screen: 'AgencyRecieveMoneyList',
        text: 'codOffsetRecords',
        icon: 'money',
        right: billCenter.agency.received,
      },
    ],
  },
  {
    text: '_table.purchase',
    rows: [
      { screen: 'PurchaseBillForm', text: '_home.newPurchase', icon: 'warehouse', right: purchase.add },
      {
        key: 'PurchaseOrder',
        screen: 'PurchaseOrderBillForm',
        text: '_home.newPurchaseOrder',
        icon: 'calendar',
        right: purchaseOrder.add,
      },
      { screen: 'PurchaseBillList', text: '_home.purchaseBills', icon: 'copy', right: purchase.detail },
      {
        screen: 'PurchaseOrderBillList',
        text: '_home.purchaseOrders',
        icon: 'copy',
        right: purchaseOrder.detail,
      },
      {
        screen: 'PurchaseBillByOrderList',
        text: '_billing.purchaseByOrderBill',
        icon: 'parcel',
        right: purchase.add,
      },
      {
        screen: 'AIPurchaseScreen',
        text: 'aiPurchaseList',
        icon: 'camera',
        right: purchase.scanInStorage,
      },
      { screen: 'WaitPurchaseList', text: 'receipt.deliveredAhead', icon: 'truck', right: purchase.add },
      {
        screen: 'PurchasePendingBillList',
        text: '_home.heldPurchases',
        icon: 'unremember',
        right: purchase.pending,
      },
      {
        screen: 'FactoryReturnNoti',
        text: 'providerReturnNotices',
        icon: 'upload',
        right: purchaseOrder.detail,
      },
      {
        screen: 'PurchaseBatchBillForm',
        text: '_home.purchaseBatch',
        icon: 'supplier',
        right: purchase.add,
      },
      {
        screen: 'PurchaseOrderBySaleOrderList',
        text: 'purchaseBySalesOrder',
        icon: 'customer',
        right: purchaseOrder.add,
      },
      {
        screen: 'SmartReplenishList',
        text: '_replenish.title',
        icon: 'cart',
        right: anyOf(purchase.replenish),
      },
      {
        key: 'FactoryNewCollaboration',
        screen: 'WebView',
        text: 'collaboration',
        icon: 'supplier',
        right: purchaseOrder.add,
        // Must stay the exact opposite of the condition in the next row. The two rows share a key,
        // and `getFunctionItemsByKeys` takes the first match, so if both passed, the list would
        // hold the function twice and a lookup by key would not reach the second page.
        when: (userStore) => !hasOldFactoryPages(userStore),
      },
      {
        key: 'FactoryNewCollaboration',
        screen: 'FactoryCollaboration',
        text: 'collaboration',
        icon: 'supplier',
        right: purchaseOrder.add,
        when: hasOldFactoryPages,
      },
    ],
  },
  {
    text: 'stock',
    rows: [
      {
        screen: 'TransferOutList',
        text: '_billing.transferOutBill',
        icon: 'upload',
        right: anyOf({ detail: transferOut.detail, add: transferOut.add }),
      },
      {
        screen: 'TransferInList',
        text: 'transferIn',
        icon: 'warehouse',
        right: anyOf({ detail: transferIn.done.detail, receive: transferIn.wait.save }),
      },
      {
        screen: 'RequireGoodsForm',
        text: '_home.newStockRequest',
        icon: 'transfer',
        right: permissionMap.requireGoods.add,
      },
      {
        screen: 'TransferOutByRequireGoods',
        text: 'transferOutByRequest',
        icon: 'truck',
        right: transferOut.add,
      },
      {
        screen: 'InventoryListScreen',
        text: '_home.stockCounts',
        icon: 'copy',
        right: anyOf(permissionMap.inventory),
      },
      {
        screen: 'InventoryHandleListScreen',
        text: '_table.inventoryRecord',
        icon: 'bill',
        right: permissionMap.inventory.handle,
      },
      {
        screen: 'SampleClothingLendingList',
        text: 'lendOrder',
        icon: 'goods',
        right: anyOf(permissionMap.sampleLending),
      },
      { screen: 'CheckGoods', text: 'goodsCheck', icon: 'check', right: sale.detail },
      {
        screen: 'TransferOutCheckGoods',
        text: 'checkTransfersOut',
        icon: 'upload',
        right: transferOut.detail,
      },
      {
        screen: 'TransferInCheckGoods',
        text: 'checkTransfersIn',
        icon: 'parcel',
        right: transferIn.wait.save,
      },
    ],
  },
  {
    text: '_home.baseData',
    rows: [
      { screen: 'GoodsList', text: 'goods', icon: 'goods', right: goodsManage },
      {
        key: 'Customer',
        screen: 'CustomerList',
        text: 'customerListTitle',
        icon: 'customer',
        right: basicMessage.customer.detail,
      },
      {
        key: 'Provider',
        screen: 'ProviderList',
        text: '_partner.providers',
        icon: 'supplier',
        right: basicMessage.provider,
      },
      { screen: 'MatProperty', text: '_properties.goods', icon: 'grid', right: goodsManage },
      {
        screen: 'CustomerProperty',
        text: '_mine.customerAttribute',
        icon: 'customer',
        right: basicMessage.customer.detail,
      },
      {
        screen: 'ProviderPropsCustom',
        text: '_customer.providerPropPersonal',
        icon: 'supplier',
        right: basicMessage.provider,
      },
      { screen: 'LogisList', text: 'logisticsProvider', icon: 'truck' },
      { screen: 'PackageStatusSetting', text: 'parcelStatus', icon: 'parcel' },
    ],
  },
  {
    text: 'reports',
    rows: [
      { screen: 'HomeSumGroup', text: '_home.summaryReports', icon: 'chart', right: permissionMap.reports },
      { screen: 'HomeBillGroup', text: '_home.bills', icon: 'bill' },
      { screen: 'BillCenter', text: '_billCenter.title', icon: 'bill' },
      { screen: 'HomeInvGroup', text: 'stock', icon: 'warehouse', right: permissionMap.home.stock },
      {
        screen: 'PurchaseSaleStock',
        text: '_table.goodsPss',
        icon: 'chart',
        right: goodsManage.checkInv,
      },
      {
        screen: 'CurrentSpuInv',
        text: '_list._inv.currentInv',
        icon: 'warehouse',
        right: goodsManage.checkInv,
      },
      { screen: 'InvValueList', text: '_statistics.invValue', icon: 'money', right: goodsManage.totalInv },
      {
        screen: 'CheckProfitLossList',
        text: '_table.CheckProfitLossList',
        icon: 'warning',
        right: permissionMap.inventory.handle,
      },
      { screen: 'Finance', text: '_home.finance', icon: 'money' },
      { screen: 'BusinessDistrictScreen', text: 'partnerNetwork', icon: 'supplier' },
      {
        screen: 'GoodsAnalysis',
        text: '_goodsList.analysis',
        icon: 'goods',
        right: permissionMap.reports.salesByGoods,
      },
      {
        screen: 'StaffCommission',
        text: 'staffCommission.title',
        icon: 'money',
        right: basicMessage.staff.detail,
        sensitiveField: 'salesshowmoney',
      },
      {
        screen: 'vek-commission',
        text: 'staffCommission.ranking',
        icon: 'chart',
        right: basicMessage.staff.detail,
        sensitiveField: 'salesshowmoney',
      },
      {
        key: 'CustomReport',
        screen: 'WebView',
        text: '_home.customReport',
        icon: 'chart',
        right: permissionMap.reports,
      },
    ],
  },
  {
    text: '_home.finance',
    rows: [
      {
        screen: 'RevenueExpenditure',
        text: '_finance.overview',
        icon: 'chart',
        right: permissionMap.finance.incomeExpense.flow,
      },
      {
        screen: 'IncomeExpenseEntrace',
        text: 'incomeAndExpenses',
        icon: 'bill',
        right: permissionMap.finance.incomeExpense.flow,
      },
      {
        screen: 'AccountListNew',
        text: '_finance.accounts',
        icon: 'money',
        right: anyOf(basicMessage.account),
      },
      {
        screen: 'ReceivableAdjustBillManage',
        text: '_table.ReceivableAdjustBillManage',
        icon: 'customer',
        right: anyOf(permissionMap.finance.receivableAdjust),
      },
      {
        screen: 'DueAdjustManage',
        text: '_table.DueAdjustManage',
        icon: 'supplier',
        right: anyOf(permissionMap.finance.dueAdjust),
      },
    ],
  },
  {
    text: 'bill.tools',
    rows: [
      {
        screen: 'AIPage',
        text: '_ai.title',
        icon: 'chat',
        // Because `getFunctionList` drops the row for such an account, the function is missing
        // from the list, and a stored key for it finds no item in the default list either.
        when: ({ isCheckAccount }) => !isCheckAccount,
      },
      { screen: 'TaskView', text: 'toDoTasks', icon: 'check', right: permissionMap.task },
      { screen: 'HomeMessageList', text: '_desktop.messages', icon: 'bell' },
      {
        screen: 'CloudBill',
        text: 'cloud_bill',
        icon: 'share',
        right: permissionMap.cloudBill,
        // Both conditions have to hold, at different times: `when` decides whether the item exists
        // at all, and `right` is checked on the finished item. The permission alone therefore does
        // not bring the function back for a check account.
        when: ({ isCheckAccount }) => !isCheckAccount,
      },
      { key: 'Scan', screen: 'MixScan', text: '_scan.title', icon: 'scan' },
      { screen: 'SmartScanner', text: '_scan.scanner', icon: 'saomaqiang' },
      { screen: 'RFIDScan', text: 'linkTags', icon: 'rfid', right: permissionMap.settings.bindRfid },
      {
        key: 'RFIDQuery',
        screen: 'RFIDScan',
        payLoad: { isQuery: true },
        text: 'rfidLookup',
        icon: 'search',
      },
      { screen: 'PrintBarCodeBatch', text: 'printBarcode', icon: 'print', right: goodsManage },
    ],
  },
  {
    text: 'settings',
    rows: [
      { screen: 'PrintTemplateScreen', text: '_printing.settings', icon: 'print' },
      {
        screen: 'Organization',
        text: '_org.title',
        icon: 'shop',
        right: anyOf({ shop: basicMessage.shop, ...basicMessage.staff }),
      },
      { screen: 'PositionList', text: '_position.title', icon: 'eye', right: basicMessage.staff.edit },
      {
        screen: 'AuthDeviceManage',
        text: '_org.devices',
        icon: 'fingerRecognizeSmall',
        right: basicMessage.staff.edit,
        systemParamsField: 'sc_enable_device_login',
      },
      { screen: 'PersonalCenter', text: '_mine.title', icon: 'shop' },
      { screen: 'PersonalSettingScreen', text: '_personalSetting.title', icon: 'gongju' },
      { screen: 'Setting', text: 'settings', icon: 'settings' },
      // Only the general manager may authorise mobile numbers, whatever permissions others have.
      {
        screen: 'AuthcodeManager',
        payLoad: { isFirstBind: false },
        text: '_mine.authorisedMobiles',
        icon: 'xuanzhong',
        // This condition and the one in the next row exclude each other, so a general manager gets
        // exactly one of the two pages and other users get neither. The key of this row is its
        // route name, `AuthcodeManager`, and the next row sets the same key, so a stored layout
        // stays valid in both editions.
        when: ({ isGM, isProProductMode }) => isGM && !isProProductMode,
      },
      {
        key: 'AuthcodeManager',
        screen: 'AuthcodeManagerPro',
        payLoad: { isFirstBind: false },
        text: '_mine.authorisedMobiles',
        icon: 'xuanzhong',
        // Without the explicit `key`, this row would be known as `AuthcodeManagerPro`, and a
        // layout that stores `AuthcodeManager` would lose the function in this edition.
        when: ({ isGM, isProProductMode }) => isGM && isProProductMode,
      },
    ],
  },
];

/** The page of a function as an entry of the boards in `groupTables`. */
export function entryOf(screen: PlainRouteName): GroupEntry<TextKey> {
  // Searches by route, not by key, and looks at neither `when` nor the rights. Some routes stand
  // in several rows, `RFIDScan` for one, and there the first row in table order decides, so moving
  // rows can change the text, icon and right of an entry.
  const row = functionTable.flatMap(({ rows }) => rows).find((other) => other.screen === screen);
  // A board that names a page without a row is a programming error, so it stops here with the name
  // of the page instead of producing an entry without title and icon.
  if (!row) throw new Error(`There is no function for the page ${screen}.`);
  // The boards use other names: `text` becomes `title`, which is still a text key here, and `icon`
  // becomes `source`. `payLoad`, `when`, `sensitiveField` and `systemParamsField` are left behind,
  // so an entry carries no condition but `right`.
  const { text: title, icon: source, right } = row;
  return { screen, title, source, right } as GroupEntry<TextKey>;
}

/**
 * Identifies a function in the table, in the items and in stored layouts. Comparing an item's key
 * with `row.screen` instead would lose each row with a key of its own: the item `Customer` opens
 * `CustomerList` and would fall out of its section.
 */
const keyOf = (row: FunctionRow) => row.key ?? row.screen;

/**
 * Gives a row the shape that the rights checks and the click handler work with. The row
 * `RFIDQuery`, for example, becomes an item with the screen `RFIDScan`, the `payLoad` `{ isQuery:
 * true }`, the source `search` and an undefined `permissionKey`.
 */
export function toFunctionItem(row: FunctionRow): HomeFunction {
  // `when` is taken out only to keep it off the item. It needs the `UserStore`, and
  // `getFunctionList` has already applied it before it maps the rows.
  const { text, icon, right, when: _, ...fields } = row;
  return {
    ...fields,
    key: keyOf(row),
    // Looked up at render time, because the list outlives language changes.
    get name() {
      // Spreading an item into a new object runs this getter once and fixes the name in the
      // language of that moment. Code that copies items and keeps them has to carry the getter
      // over.
      return i18n.t(text);
    },
    source: icon,
    permissionKey: right?.id,
  };
}

/** All functions in display order. Pages read them through `BizParamsStore.functionList`. */
export function getFunctionList(): HomeFunction[] {
  // The conditions run against the store on each call, so a list that was kept does not follow a
  // change of user by itself. Rows without `when` give `undefined`, which `??` turns into true;
  // with `||`, a refusal would become true as well. Rights are not checked here:
  // `offeredFunctions` filters by them.
  const userStore = container.resolve(UserStore);
  return functionTable.flatMap(({ rows }) =>
    rows.filter((row) => row.when?.(userStore) ?? true).map(toFunctionItem),
  );
}

/** The items for `keys`, in the order of the keys. Unknown keys are skipped. */
export function getFunctionItemsByKeys(keys: readonly string[], items = getFunctionList()): HomeFunction[] {
  // The empty array makes `flatMap` drop a key without an item, where `map` would leave a gap. For
  // `['Scan', 'Gone', 'GoodsList']` the result has two items, and a key given twice yields its
  // item twice. The default list has passed `when` but no rights check, so callers have to check
  // rights themselves.
  return keys.flatMap((key) => items.find((item) => item.key === key) ?? []);
}

/** Groups `items` by the sections of the table. Empty sections are left out. */
export function getFunctionSections(items: HomeFunction[]): FunctionSection[] {
  // Inside a section the items keep their order from `items`, not that of the rows. An item whose
  // key stands in no row is left out. Rows that share a key have to stay in one section, because
  // an item is added to each section that knows its key and would otherwise appear twice.
  return functionTable
    .map(({ text, rows }) => ({
      title: i18n.t(text),
      data: items.filter((item) => rows.some((row) => keyOf(row) === item.key)),
    }))
    .filter(({ data }) => data.length > 0);
}
