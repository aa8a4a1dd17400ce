import { aiAnswers } from './areas/ai/ai';
import { areaControlAnswers } from './areas/areaControl';
import { balanceAnswers } from './areas/balances/balanceAnswers';
import { codeListAnswers } from './areas/codeLists';
import { colorTagAnswers } from './areas/colorTags';
import { commissionAnswers } from './areas/commission/commissionAnswers';
import { dictionaryAnswers } from './areas/dictionaries/dictionaryAnswers';
import { documentAnswers } from './areas/documents';
import { eSignatureAnswers } from './areas/eSignature';
import { accountMovementAnswers } from './areas/finance/accountMovements';
import { accountAnswers } from './areas/finance/accounts';
import { accountTransferAnswers } from './areas/finance/accountTransfers';
import { balanceAdjustmentAnswers } from './areas/finance/balanceAdjustments';
import { incomeExpenseBillAnswers } from './areas/finance/incomeExpenseBills';
import { incomeExpenseCategoryAnswers } from './areas/finance/incomeExpenseCategories';
import { topUpAnswers } from './areas/finance/topUps';
import { galleryAnswers } from './areas/gallery';
import { gatewayAnswers } from './areas/gateway';
import { goodsAnswers } from './areas/goods/goodsAnswers';
import { goodsPositionAnswers } from './areas/goods-positions/goodsPositionAnswers';
import { goodsPropAnswers } from './areas/goodsProps';
import { historyAnswers } from './areas/history/historyAnswers';
import { homeAnswers } from './areas/home/homeAnswers';
import { inventoryAnswers } from './areas/inventory/inventoryAnswers';
import { itemFinderAnswers } from './areas/itemFinder/itemFinder';
import { locationAnswers } from './areas/locations/locationAnswers';
import { loginAnswers } from './areas/login';
import { logisticsAnswers } from './areas/logistics/logisticsAnswers';
import { messageAnswers } from './areas/messages/messageAnswers';
import { paramAnswers } from './areas/params';
import { customerAnswers } from './areas/partners/customers';
import { customerTradeAnswers } from './areas/partners/customerTrade';
import { partnerNetworkAnswers } from './areas/partners/partnerNetworkAnswers';
import { pointAnswers } from './areas/partners/points';
import { providerFigureAnswers } from './areas/partners/providerFigures';
import { providerAnswers } from './areas/partners/providers';
import { selvoAnswers } from './areas/partners/selvo';
import { performanceAnswers } from './areas/performance';
import { combinedPickingAnswers } from './areas/picking/combinedPickings';
import { orderApprovalAnswers } from './areas/picking/orderApprovals';
import { pickGoodsAnswers } from './areas/picking/pickGoodsAnswers';
import { pickingBillAnswers } from './areas/picking/pickingBills';
import { pickingCheckAnswer } from './areas/picking/pickingChecks';
import { pickingTaskAnswers } from './areas/picking/pickingTasks';
import { requisitionPickingAnswers } from './areas/picking/requisitionPickings';
import { sentBillAnswers } from './areas/picking/sentBills';
import { skuChangeAnswers } from './areas/picking/skuChanges';
import { waitingOrderAnswers } from './areas/picking/waitingOrders';
import { pictureSearchAnswers } from './areas/pictureSearch';
import { priceRuleAnswers } from './areas/priceRules';
import { printerAnswers } from './areas/printers';
import { printingAnswers } from './areas/printing/printingAnswers';
import { purchaseAnswers } from './areas/purchases/purchaseAnswers';
import { purchaseSumAnswers } from './areas/purchases/purchaseSums';
import { pushAnswers } from './areas/push';
import { replenishCartAnswers } from './areas/replenish/replenishCart';
import { replenishStyleAnswers } from './areas/replenish/replenishStyles';
import { billIncomeAnswers } from './areas/reports/billIncome';
import { marketSaleAnswers } from './areas/reports/marketSales';
import { profitAnswers } from './areas/reports/profits';
import { repeatSaleAnswers } from './areas/reports/repeatSaleReports';
import { saleDetailAnswers } from './areas/reports/saleDetails';
import { saleReturnAnswers } from './areas/reports/saleReturns';
import { saleSumAnswers } from './areas/reports/saleSums';
import { sellerAnswers } from './areas/reports/sellers';
import { shopFigureAnswers } from './areas/reports/shopFigures';
import { statisticsAnswers } from './areas/reports/statistics';
import { styleFlowAnswer } from './areas/reports/styleFlow';
import { takingsAnswer } from './areas/reports/takings';
import { requisitionListAnswers } from './areas/requisitions/requisitionLists';
import { requisitionAnswers } from './areas/requisitions/requisitions';
import { requisitionTransferAnswers } from './areas/requisitions/requisitionTransfers';
import { noticeFormAnswers } from './areas/returnNotices/noticeForms';
import { noticeListAnswers } from './areas/returnNotices/noticeLists';
import { returnOrderAnswers } from './areas/returnNotices/returnOrders';
import { rfidAnswers } from './areas/rfid';
import { roleAnswers } from './areas/roles/roleAnswers';
import { salesAnswers } from './areas/sales/salesAnswers';
import { sampleLendingAnswers } from './areas/sampleLendings/sampleLendings';
import { sampleReturnAnswers } from './areas/sampleLendings/sampleReturns';
import { scanAnswers } from './areas/scan';
import { scanInStorageAnswers } from './areas/scanInStorage/scanInStorage';
import { ticketAnswers } from './areas/scanInStorage/tickets';
import { goodsListAnswers } from './areas/selectMats/goodsList';
import { partnerHistoryAnswers } from './areas/selectMats/partnerHistory';
import { priceAnswers } from './areas/selectMats/prices';
import { shopStockAnswers } from './areas/selectMats/shopStock';
import { settingAnswers } from './areas/settings';
import { shopAnswers } from './areas/shops';
import { staffAnswers } from './areas/staff';
import { statementAnswers } from './areas/statements/statementAnswers';
import { countDifferenceAnswer } from './areas/stock/countDifferences';
import { currentStockAnswers } from './areas/stock/currentStock';
import { stockAlertAnswers } from './areas/stock/stockAlertLists';
import { stockFlowAnswers } from './areas/stock/stockFlow';
import { stockValueAnswers } from './areas/stock/stockValue';
import { syncAnswers } from './areas/sync';
import { taskAnswers } from './areas/tasks';
import { ticketBindingAnswers } from './areas/ticketBindings';
import { touchStickerAnswers } from './areas/touchStickers';
import { transferAnswers } from './areas/transfers/transferAnswers';
import { userDataAnswers } from './areas/userData';
import { warehouseHomeAnswers } from './areas/warehouse-home/warehouseHomeAnswers';
import { exportAnswers } from './exports/exportAnswers';

/** The handlers of all operations. */
export const answers = [
  ...accountAnswers,
  ...accountMovementAnswers,
  ...incomeExpenseBillAnswers,
  ...incomeExpenseCategoryAnswers,
  ...accountTransferAnswers,
  ...balanceAdjustmentAnswers,
  ...topUpAnswers,
  ...billIncomeAnswers,
  ...marketSaleAnswers,
  ...profitAnswers,
  ...repeatSaleAnswers,
  takingsAnswer,
  ...aiAnswers,
  ...areaControlAnswers,
  ...balanceAnswers,
  ...codeListAnswers,
  ...colorTagAnswers,
  ...commissionAnswers,
  ...customerAnswers,
  ...customerTradeAnswers,
  ...dictionaryAnswers,
  ...documentAnswers,
  ...eSignatureAnswers,
  ...exportAnswers,
  ...galleryAnswers,
  ...gatewayAnswers,
  ...goodsAnswers,
  ...goodsListAnswers,
  ...goodsPositionAnswers,
  ...goodsPropAnswers,
  ...historyAnswers,
  ...homeAnswers,
  ...taskAnswers,
  ...inventoryAnswers,
  ...itemFinderAnswers,
  ...locationAnswers,
  ...logisticsAnswers,
  ...loginAnswers,
  ...messageAnswers,
  ...paramAnswers,
  ...partnerHistoryAnswers,
  ...partnerNetworkAnswers,
  ...performanceAnswers,
  ...priceAnswers,
  ...priceRuleAnswers,
  ...combinedPickingAnswers,
  ...pickGoodsAnswers,
  ...pickingBillAnswers,
  pickingCheckAnswer,
  ...orderApprovalAnswers,
  ...pickingTaskAnswers,
  ...requisitionPickingAnswers,
  ...skuChangeAnswers,
  ...waitingOrderAnswers,
  ...pictureSearchAnswers,
  ...pointAnswers,
  ...printerAnswers,
  ...printingAnswers,
  ...providerAnswers,
  ...providerFigureAnswers,
  ...purchaseAnswers,
  ...purchaseSumAnswers,
  ...pushAnswers,
  ...requisitionAnswers,
  ...replenishCartAnswers,
  ...replenishStyleAnswers,
  ...requisitionListAnswers,
  ...requisitionTransferAnswers,
  ...noticeFormAnswers,
  ...noticeListAnswers,
  ...returnOrderAnswers,
  ...rfidAnswers,
  ...roleAnswers,
  ...saleDetailAnswers,
  ...salesAnswers,
  ...saleReturnAnswers,
  ...saleSumAnswers,
  ...sampleLendingAnswers,
  ...sampleReturnAnswers,
  ...scanAnswers,
  ...scanInStorageAnswers,
  ...ticketAnswers,
  ...sellerAnswers,
  ...selvoAnswers,
  ...sentBillAnswers,
  ...settingAnswers,
  ...shopAnswers,
  ...shopStockAnswers,
  ...staffAnswers,
  ...statementAnswers,
  countDifferenceAnswer,
  ...currentStockAnswers,
  ...stockAlertAnswers,
  ...stockFlowAnswers,
  ...stockValueAnswers,
  ...shopFigureAnswers,
  ...statisticsAnswers,
  styleFlowAnswer,
  ...syncAnswers,
  ...ticketBindingAnswers,
  ...touchStickerAnswers,
  ...transferAnswers,
  ...userDataAnswers,
  ...warehouseHomeAnswers,
];
