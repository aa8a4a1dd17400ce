/*
 * Classifies operations by id alone, as commands and as changes of data, from two hand-kept sets
 * that are built once when the module loads. The defaults run in opposite directions: an unlisted
 * "cs-" id counts as a command and so as a change, while an id with neither a "cs-" nor an "sf-"
 * prefix counts as a change only if it is listed. For example, "cs-2241-2" is a change because no
 * set names it, "cs-20001-2" is not because it is listed as reading, and "sf-1401" is one by its
 * prefix. A new reading "cs-" operation or a new changing "qv-" key therefore has to be added to
 * its set.
 */
import type { Operation } from './operation';

/**
 * Splits at each run of whitespace, so line breaks and indentation in the lists below carry no
 * meaning: a text with "a b" on one line and "c" on the next gives the three entries "a", "b" and
 * "c". The trim has to come first, because the template literals begin and end with a line break,
 * and splitting them untrimmed would put an empty string into the set. A blank text would still
 * yield that one empty entry. Repeated ids collapse into one, and order is irrelevant to the
 * lookups. Those match the whole id, including upper and lower case, so an entry must be spelled
 * exactly as in the operation.
 */
const ids = (text: string) => new Set(text.trim().split(/\s+/));

/** The commands ("cs-…") that only read. */
const readingCommands = ids(`
  cs-20001-2 cs-attention-backlog cs-checkDeviceLogin cs-checkReturnNum cs-checkSecondSale cs-dict-list
  cs-findInvNumByMatid cs-findRolePadMeu cs-get-chart-list cs-get-class-preference cs-get-client-index
  cs-get-client-tag-list cs-get-provider-class cs-get-provider-goods-spread cs-get-provider-price-rule
  cs-get-provider-price-rule-config cs-get-shopfrequency cs-get-tast-res-by-no cs-get-trend-by-money
  cs-getAccessableAccountSetList cs-getAccountData cs-getAllColumnCommonConfig cs-getCustomerBalance
  cs-getDepListByEpid cs-getDresStyleByBarcode cs-getFixedSalePrice cs-getFixedSalePriceBatch
  cs-getIPadSelfViewByMenuCode cs-getLastPriceBatch cs-getLastPurPrice cs-getLastSalePrice cs-getMsgCode
  cs-getParamVal cs-getParamValList cs-getPuredBatchTemp cs-getRoleColumnConfig-batch
  cs-getRoleColumnConfigByRoleId cs-getRoleListByEpid cs-getRoleParamConfigByRoleId
  cs-getSaleBillShareInfo cs-getSaleOrderShareInfo cs-getSalePrices cs-getSelfViewConfigByMenuCode
  cs-getShopCloudBillOpenStatus cs-getStyleBuyHistory cs-getUsedMatClass cs-getUserBasicParam
  cs-getUserInfoBySessionId cs-getUserPermission cs-getVideoSign cs-getalldetinvnum-bystyleid
  cs-getinvnum-bycolorsize cs-getroleparam-batch cs-queryDeviceLoginList cs-sharePdf cs-syncdata
  cs-sysParamDetail cs-validDeviceLogin
`);

/** The API keys and paths of operations that change data. */
const changingKeys = ids(`
  qv-dres-batchResetBarcode qv-dres-substyle-add qv-esign-createSaleContract
  qv-esign-createStatementContract qv-logis-batchSaveLogisTrade qv-logis-cancelLogisTrade
  qv-logis-deleteAddress qv-logis-saveAddress qv-logis-saveLogisTrade qv-logis-subscribe
  qv-partner-addGoods qv-partner-bindCompany qv-partner-bindGoods qv-partner-confirmSuggestions
  qv-partner-stockIn qv-partner-unbindGoods qv-pay-saveAggregatePay qv-perf-rule-cancelPerfRule
  qv-perf-rule-deletePerfRule qv-perf-rule-saveOrUpdatePerfRule qv-perf-rule-undeletePerfRule
  qv-print-schedule-update qv-print-v2-printerConfig-save qv-rental-createRentalBillBatch
  qv-sales-deleteWaitDeliver qv-sales-saveDeliverDetail qv-sales-saveWaitDeliver
  qv-sales-updateDeliverBill qv-salesOrder-deleteWaitDeliver qv-salesOrder-saveDeliverDetail
  qv-salesOrder-saveDistributionToSalesBill qv-salesOrder-saveWaitDeliver qv-ticket-cancelBillETicketBind
  qv-ticket-dresStyleDownFromTicketMall qv-ticket-dresStyleMarketToTicketMall qv-usv-saveHotGoodsSetting
  qv-usv-savePersonalSettings qv-usv-saveSuperHomePageCustomMenuConfig qv-usv-saveUserLanguage
  qv-vek-ai-saveMsg qv-vek-ai-shop-saveSelfConfig qv-vek-changeStaffPassword
  qv-vek-dres-locationBatchPutOn qv-vek-dres-putGoodsOnLocation qv-vek-dres-takeGoodsOffLocation
  qv-vek-dwxx-vipScoreClear qv-vek-initPriceByPriceDec qv-vek-mdm-saveSysLabel qv-vek-msg-addLike
  qv-vek-owing-deliver-lockBill qv-vek-owing-deliver-unlockBill qv-vek-purOcrTicketAddTask
  qv-vek-purOcrTicketDelete qv-vek-pure-batchAddPureOrderPreDistribute
  qv-vek-pure-deletePureOrderPreDistributeDetail qv-vek-pure-savePreDistributionToPureOrder
  qv-vek-rfid-bind qv-vek-rfid-bindBatch qv-vek-rfid-unbind qv-vek-saveDataRightBatch
  qv-vek-saveMergePurin qv-vek-saveScanInStorage qv-vek-saveScanInStorageOrder qv-vek-saveSubInv
  qv-vek-selvo-commitRels qv-vek-selvo-saveRel qv-vek-touchSticker-bind
  qv-vek-wms-batchCreateManualBuiltPickingBills qv-vek-wms-cancelInvLocatCheckBills
  qv-vek-wms-cancelMergePickingBill qv-vek-wms-cancelPickingBill qv-vek-wms-cancelPickingOrderChgSku
  qv-vek-wms-cancelVerifyPickingOrderDets qv-vek-wms-confirmDeliverBatch qv-vek-wms-confirmLocatOffDets
  qv-vek-wms-confirmPickedDetSimple qv-vek-wms-confirmPickedSimple qv-vek-wms-confirmReservePickingBill
  qv-vek-wms-confirmReservePickingWave qv-vek-wms-confirmStockOutByWave qv-vek-wms-createInvLocatCheckBill
  qv-vek-wms-createInvLocatMoveBill qv-vek-wms-createInvLocats qv-vek-wms-createManualBuiltPickingBill
  qv-vek-wms-createManualInvLocatOnBill qv-vek-wms-createOrderPickingBills
  qv-vek-wms-createPickingOrderChgSku qv-vek-wms-createRemainPickingBill qv-vek-wms-disableInvLocats
  qv-vek-wms-enableInvLocats qv-vek-wms-mergeAndDirectDeliver qv-vek-wms-mergePickingBillBatch
  qv-vek-wms-modifyWavePicker qv-vek-wms-orderDirectDeliver qv-vek-wms-pickingBillConfirmDeliver
  qv-vek-wms-recordWorkTrace qv-vek-wms-regenLocatOffDet qv-vek-wms-revertLocatOffDet
  qv-vek-wms-revertPickedDetSimple qv-vek-wms-saveAppHomePageConfig qv-vek-wms-startPicking
  qv-vek-wms-verifyDeliverBill qv-vek-wms-verifyPickingBill qv-vek-wms-verifyPickingOrderDets
  qv-wbz-addAuth qv-wbz-addStaff qv-wbz-delAuth qv-wbz-delRelateAccountSet qv-wbz-deleteBillAddress
  qv-wbz-saveBillAddress wms/item-finder/bind wms/item-finder/unbind
`);

/** A command acts on what the user sees, so a refusal often means that somebody else was faster. */
export const isCommand = ({ id }: Pick<Operation, 'id'>): boolean =>
  id.startsWith('cs-') && !readingCommands.has(id);

/** Whether an operation changes data. The id of an interface that saves a form begins with "sf-". */
export const changesData = (operation: Pick<Operation, 'id'>): boolean =>
  isCommand(operation) || operation.id.startsWith('sf-') || changingKeys.has(operation.id);
