/*
 * Declares the function boards as data: tables of pages, sections and entries, where an entry
 * names its screen, title key, icon and the conditions for listing it. A group store hands the
 * sections to `offeredSections` together with `BizParamsStore`, which is what the `when` functions
 * receive, and translates the page titles. Pages appear in the order written here. Entries taken
 * through `entryOf` are defined in the function table and only referred to by screen name, so a
 * change there reaches these boards too.
 */
import { Identity } from '@client/contract/partners';
import { permissionMap } from '@client/contract/permissions';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import { anyOf, entryOf } from '../functions/functionTable';
import type { GroupTable } from './GroupTable';

/**
 * An entry's `right` takes the whole object from the permission map, not its id, so `sale.sumData`
 * is written without `.id`. Only a `when` that asks the permission service itself passes an id.
 * The stock flow uses `permissionMap.inv`, a different branch from the `inventory` taken out here,
 * which covers stock counts; the two are easily mixed up.
 */
const { basicMessage, billCenter, finance, goodsManage, inventory, reports, transferOut } = permissionMap;
/**
 * `partnerNetwork.provider` is used as a right itself and also holds the separate right
 * `statistics`, so the partner board's data statistics can be granted apart from its four
 * analyses. The same board opens `GoodsAdmin` twice, and the identity passed is the opposite of
 * the section's side: `CUSTOMER` for the providers' goods and `PROVIDER` for the customers' goods.
 * Swapping the two would exchange the lists behind the titles.
 */
const { partnerNetwork, purchase, purchaseOrder, sale, saleOrder, sendGoods, statistics, transferIn } =
  permissionMap;

/**
 * The only table with two pages, hence the only board that can show tabs; if the user is offered
 * just one of them, the tabs disappear. Six entries on the sale page depend on `sale.sumData`
 * alone, so withdrawing it empties most of the first two sections, while the analysis by customer
 * stays with its own right. The key `purchaseSummary` is also used in the partner table, so a rule
 * tied to that key affects both boards.
 */
export const summaryTable: GroupTable = {
  title: '_home.summaryReports',
  pages: [
    {
      title: 'sale',
      sections: [
        {
          key: 'saleSummary',
          title: 'sale',
          data: [
            {
              screen: 'SaleAnalysisForm',
              title: '_table.saleAnalysisForm',
              source: 'chart',
              right: sale.sumData,
            },
            {
              screen: 'TakeGoodsAnalysisForm',
              title: '_statistics.takeGoodsAnalyze',
              source: 'customer',
              right: statistics.salesByCustomer,
            },
            {
              screen: 'SaleSumByReplenishment',
              title: '_home.repeatSales',
              source: 'refresh',
              right: sale.sumData,
            },
            {
              screen: 'SaleReturnTable',
              title: '_home.returnAnalysis',
              source: 'return',
              right: sale.sumData,
            },
          ],
        },
        {
          title: 'realReceive',
          data: [
            {
              screen: 'CollectionDetailsScreen',
              title: '_statistics.collectionDetails',
              source: 'money',
              right: sale.sumData,
            },
            {
              screen: 'SaleSumByMoney',
              title: '_table.SaleSumByMoney',
              source: 'chart',
              right: sale.sumData,
            },
            {
              screen: 'IncomeTableByOrder',
              title: '_statistics.incomeByOrder',
              source: 'bill',
              right: sale.sumData,
            },
            {
              screen: 'SaleAggregatePay',
              title: '_statistics.paidByCode',
              source: 'scan',
              right: reports.onlinePay,
              // The right alone isn't enough, as the report also depends on the setting for online
              // payment. With the right granted and the setting off, the section still offers its
              // three other reports to a user who holds `sale.sumData`. Being a function, the
              // condition reads the setting when the entries are listed and not when this module
              // loads.
              when: (params) => params.isOn('sales_useOnlinePay'),
            },
          ],
        },
        {
          title: '_statistics.profit',
          data: [
            {
              screen: 'RankByProfit',
              title: '_table.RankByProfit',
              source: 'chart',
              right: reports.profitRanking,
            },
            { screen: 'ProfitLoss', title: 'profitAndLoss', source: 'money', right: goodsManage.profit },
          ],
        },
        {
          title: 'goods',
          data: [
            entryOf('GoodsAnalysis'),
            {
              screen: 'SaleSumByStyleCode',
              title: '_statistics.salesBySku',
              source: 'peihuoliebiao',
              right: reports.salesByGoods,
            },
            {
              screen: 'SaleSumByReturnGoods',
              title: '_statistics.returnedGoods',
              source: 'return',
              right: reports.salesByGoods,
            },
            {
              screen: 'SaleWellTable',
              title: '_table.saleWellTable',
              source: 'like',
              right: reports.salesByGoods,
            },
            {
              screen: 'SaleSlowTable',
              title: '_home.slowSellers',
              source: 'warning',
              right: reports.salesByGoods,
            },
          ],
        },
        {
          title: '_home.saleOrders',
          data: [
            {
              screen: 'SaleOrderAnalysisTable',
              title: '_home.orderAnalysis',
              source: 'chart',
              right: saleOrder.sumData,
            },
            entryOf('SaleOrderByStockoutQueryList'),
            {
              screen: 'SaleDeliverAnalyseTable',
              title: '_table.saleDeliverAnalyse',
              source: 'parcel',
              right: sendGoods.oweBillAnalysis,
              // This entry and the next share title, icon and right but lead to different screens,
              // and `isNewStyle` picks one. With separate deliveries on, the old style gives this
              // screen and the new style the next one; with them off, neither is listed. The two
              // conditions must go on excluding each other, because the board uses titles as keys
              // and would otherwise get two equal ones, with two cells that look the same.
              when: (params) => params.getUseSaleSeparate() && !params.isNewStyle(),
            },
            {
              screen: 'SaleDeliverOweAnalyseTable',
              title: '_table.saleDeliverAnalyse',
              source: 'parcel',
              right: sendGoods.oweBillAnalysis,
              // The counterpart for the new style. A change to the title or the right has to be
              // made in both entries; otherwise the style would decide who may see the analysis
              // and not just which screen opens.
              when: (params) => params.getUseSaleSeparate() && params.isNewStyle(),
            },
            {
              screen: 'SaleDeliverNewAnalyseTable',
              title: '_table.saleDeliverNewAnalyse',
              source: 'truck',
              right: sendGoods.sendBillAnalysis,
              // Depends on separate deliveries but not on the style, despite the "New" in the
              // screen's name, so it can stand beside either of the two entries above. Its right
              // is a different one, too: a user with only `sendBillAnalysis` gets this entry and
              // neither of the others.
              when: (params) => params.getUseSaleSeparate(),
            },
          ],
        },
      ],
    },
    {
      title: '_table.purchase',
      sections: [
        {
          key: 'purchaseSummary',
          title: '_table.purchase',
          data: [
            {
              screen: 'PurchageAnalysis',
              title: '_home.purchaseAnalysis',
              source: 'chart',
              right: purchase.sumData,
            },
            {
              screen: 'PurchaseOrderAnalysisTable',
              title: '_home.purchaseOrderAnalysis',
              source: 'calendar',
              right: purchaseOrder.sumData,
            },
            {
              screen: 'PurchageSumByProviderReturn',
              title: '_home.providerReturns',
              source: 'return',
              right: purchase.sumData,
            },
          ],
        },
      ],
    },
  ],
};

/**
 * Board, page and first section share the title 'stock' without a clash, since titles only have to
 * differ among neighbours. A new stock count needs two rights. They can't both go into `right`,
 * where a list of ids means that one of them is enough, so adding is checked there and editing in
 * `when`; a user who may only add isn't offered the form. Transfer details are guarded by
 * direction, with the right for incoming ones lying one level deeper, under `done`.
 */
export const inventoryTable: GroupTable = {
  title: 'stock',
  pages: [
    {
      title: 'stock',
      sections: [
        {
          title: 'stock',
          data: [
            entryOf('CurrentSpuInv'),
            entryOf('InvValueList'),
            entryOf('PurchaseSaleStock'),
            {
              screen: 'InventoryFlow',
              title: '_home.stockFlow',
              source: 'peihuoliebiao',
              right: permissionMap.inv.invFlow,
            },
            {
              screen: 'GoodsInvAdjustHistory',
              title: '_home.stockAdjustments',
              source: 'edit',
              right: goodsManage.checkInv,
            },
          ],
        },
        {
          title: '_table.stockCounts',
          data: [
            {
              screen: 'InventoryFormScreen',
              title: '_home.newStockCount',
              source: 'edit',
              right: inventory.add,
              // Saving needs this right, too.
              when: ({ permissionSvc }) => permissionSvc.hasPermission(inventory.edit.id),
            },
            entryOf('InventoryListScreen'),
            entryOf('InventoryHandleListScreen'),
            entryOf('CheckProfitLossList'),
          ],
        },
        {
          title: '_home.transfers',
          data: [
            {
              screen: 'TransferOutForm',
              title: '_home.newTransfer',
              source: 'edit',
              right: transferOut.add,
            },
            entryOf('TransferOutList'),
            entryOf('TransferInList'),
            {
              screen: 'TransferDetailOut',
              title: '_home.transferOutDetails',
              source: 'peihuoliebiao',
              right: transferOut.detail,
            },
            {
              screen: 'TransferDetailIn',
              title: '_home.transferInDetails',
              source: 'peihuoliebiao',
              right: transferIn.done.detail,
            },
          ],
        },
      ],
    },
  ],
};

/**
 * `BillCenter` is listed twice with the same type and the same right. Only the payload's `tab`
 * tells the details entry from the plain one, so the screen must get that payload to open
 * differently, and the titles must differ because cells are keyed by title and not by screen.
 * Details of sales and purchases have rights of their own under `billCenter`, whereas those of
 * purchase orders come with `purchaseOrder.detail`, the right that also offers the orders.
 */
export const billTable: GroupTable = {
  title: '_home.bills',
  pages: [
    {
      title: '_home.bills',
      sections: [
        {
          title: 'sale',
          data: [
            entryOf('SaleBillList'),
            entryOf('SaleOrderBillList'),
            entryOf('SaleOrderDetailsList'),
            {
              screen: 'SaleBillDetailsList',
              title: '_table.saleDetail',
              source: 'peihuoliebiao',
              right: billCenter.sale.byDetail,
            },
          ],
        },
        {
          title: '_table.purchase',
          data: [
            entryOf('PurchaseBillList'),
            {
              screen: 'PurchageBillDetailsList',
              title: '_home.purchaseDetails',
              source: 'peihuoliebiao',
              right: billCenter.purchase.byDetail,
            },
            {
              screen: 'BillCenter',
              payLoad: { type: BillCenterItemType.purchageOrder },
              title: '_billing.purchaseOrder',
              source: 'calendar',
              right: purchaseOrder.detail,
            },
            {
              screen: 'BillCenter',
              payLoad: { type: BillCenterItemType.purchageOrder, tab: 'byDetails' },
              title: '_home.purchaseOrderDetails',
              source: 'peihuoliebiao',
              right: purchaseOrder.detail,
            },
          ],
        },
      ],
    },
  ],
};

/**
 * The sole condition of five customer balance entries, which name no right, so whatever
 * `hasCustomerBalance` answers decides about them together. The logistics balance uses it as well,
 * but in addition to a right. It is a function of the params because no store exists yet when the
 * table is built; calling the method here directly would be impossible.
 */
const seesBalances = (params: BizParamsStore) => params.hasCustomerBalance();
/**
 * Used for the two provider balances on top of `basicMessage.provider.balanceSum`. A user who
 * holds that right but may not see money is offered neither of them, while the adjustment entry in
 * the same section follows its own definition in the function table.
 */
const seesMoney = (params: BizParamsStore) => params.isShowMoney();

/**
 * Several rights overlap here on purpose of the entries they open. `customer.collect` offers both
 * the payment form and the top-ups, because `anyOf` accepts either of its rights; with
 * `disableTopUp` alone the top-ups are listed and the form is not. `account.detail` covers
 * balances and transfers alike, whereas flow, bills and summary of income and expenses can be
 * granted one by one. `CollectPayment` gets `isFromBill: false` explicitly, and that object is
 * what the screen finds as its parameters.
 */
export const financeTable: GroupTable = {
  title: '_home.finance',
  pages: [
    {
      title: '_home.finance',
      sections: [
        {
          title: 'customerListTitle',
          data: [
            {
              screen: 'CollectPayment',
              payLoad: { isFromBill: false },
              title: 'collectPayment',
              source: 'money',
              right: basicMessage.customer.collect,
            },
            entryOf('AgencyRecieveMoneyList'),
            entryOf('ReceivableAdjustBillManage'),
            {
              screen: 'CustomerTotalCreditList',
              title: '_table.customerTotalCreditList',
              source: 'money',
              when: seesBalances,
            },
            {
              screen: 'CustomerShopCredit',
              title: '_table.CustomerShopCredit',
              source: 'warehouse',
              when: seesBalances,
            },
            {
              screen: 'CustomerBySuperList',
              title: '_balance.byParent',
              source: 'customer',
              when: seesBalances,
            },
            {
              screen: 'CustomerOpenSheet',
              title: '_table.CustomerOpenSheet',
              source: 'bill',
              when: seesBalances,
            },
            {
              screen: 'CustomerSumByDateList',
              title: '_balance.byDay',
              source: 'calendar',
              when: seesBalances,
            },
            {
              screen: 'RechargeBillManage',
              title: 'topUps',
              source: 'money',
              right: anyOf({
                collect: basicMessage.customer.collect,
                void: basicMessage.customer.disableTopUp,
              }),
            },
          ],
        },
        {
          title: '_partner.providers',
          data: [
            entryOf('DueAdjustManage'),
            {
              screen: 'ProviderTotalCreditList',
              title: '_balance.providers',
              source: 'money',
              right: basicMessage.provider.balanceSum,
              when: seesMoney,
            },
            {
              screen: 'ProviderShopCredit',
              title: '_balance.providersByShop',
              source: 'warehouse',
              right: basicMessage.provider.balanceSum,
              when: seesMoney,
            },
          ],
        },
        {
          title: 'logisticsProvider',
          data: [
            {
              screen: 'LogisSumCreditList',
              title: '_balance.logistics',
              source: 'truck',
              right: billCenter.agency.received,
              when: seesBalances,
            },
          ],
        },
        {
          title: '_finance.accounts',
          data: [
            entryOf('AccountListNew'),
            {
              screen: 'AccountBalance',
              title: '_finance.accountBalances',
              source: 'chart',
              right: basicMessage.account.detail,
            },
            {
              screen: 'TransferBillList',
              title: 'accountTransfer',
              source: 'transfer',
              right: basicMessage.account.detail,
            },
          ],
        },
        {
          title: 'incomeAndExpenses',
          data: [
            entryOf('RevenueExpenditure'),
            {
              screen: 'IncomeExpenseFlow',
              title: 'accountStatement',
              source: 'transfer',
              right: finance.incomeExpense.flow,
            },
            {
              screen: 'IncomeExpenseTableList',
              title: 'incomeExpenseBill',
              source: 'bill',
              right: finance.incomeExpense.bills,
            },
            {
              screen: 'IncomeExpenseSumList',
              title: 'incomeExpenseSummary',
              source: 'chart',
              right: finance.incomeExpense.sum,
            },
          ],
        },
      ],
    },
  ],
};

/** What the company does with its customers and providers on the partner network. */
export const partnerTable: GroupTable = {
  title: 'partnerNetwork',
  pages: [
    {
      title: 'partnerNetwork',
      sections: [
        {
          key: 'purchaseSummary',
          title: '_partner.providers',
          data: [
            { screen: 'PartnerOrderList', title: '_network.orders', source: 'truck', right: purchase.detail },
            {
              screen: 'BizDistrictPurchaseBillForm',
              title: '_home.newPurchase',
              source: 'edit',
              right: purchase.add,
            },
            {
              screen: 'GoodsAdmin',
              payLoad: { isProvider: Identity.CUSTOMER },
              title: '_network.providerGoods',
              source: 'goods',
              right: goodsManage.edit,
            },
          ],
        },
        {
          title: 'customerListTitle',
          data: [
            {
              screen: 'GoodsAdmin',
              payLoad: { isProvider: Identity.PROVIDER },
              title: '_network.customerGoods',
              source: 'goods',
              right: goodsManage.edit,
            },
            {
              screen: 'BizDistrict',
              title: 'dataStatistics',
              source: 'chart',
              right: partnerNetwork.provider.statistics,
            },
            {
              screen: 'PartnerSaleByCustomer',
              title: 'salesCustomerAnalysis',
              source: 'customer',
              right: partnerNetwork.provider,
            },
            {
              screen: 'PartnerSaleByGoods',
              title: 'salesMatAnalysis',
              source: 'peihuoliebiao',
              right: partnerNetwork.provider,
            },
            {
              screen: 'PartnerStockByCustomer',
              title: '_network.stockByCustomer',
              source: 'shop',
              right: partnerNetwork.provider,
            },
            {
              screen: 'PartnerStockByGoods',
              title: '_network.stockByGoods',
              source: 'warehouse',
              right: partnerNetwork.provider,
            },
          ],
        },
      ],
    },
  ],
};
