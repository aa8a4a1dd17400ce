// The payload of each event, by emitter. An event whose payload has a type of a higher layer is declared in that
// layer, by declaration merging.
import type { Id } from '@client/contract/session';
import type { ThemeFlags } from '../theme/palettes';

/** `pk` is the id of the saved record, where the sender knows it. */
export type RecordChanged = { pk?: Id } | undefined;

/** `pk` is null for a new record. */
type RecordSaved = { pk?: Id | null };

/** The saved customer or provider. It has no `id` when several were changed. */
export type PartnerChanged = Partial<Record<'id' | 'title' | 'addr' | 'pricetype' | 'discount', string>>;

/** Asks the tab with this key for the export parameters of its list. */
type ReportExport = { tabMode: string };

/** Events with listeners on both emitters; send them with `emitOnBoth`. */
export interface SharedEvents {
  GoodsDidChangedEvent: { pk?: Id; fileid?: string; tempToRealMap?: Record<string, string> } | undefined;
  SaleDeliverBillDidChangedEvent: { pk?: Id; dwId?: Id; billId?: Id } | undefined;
}

export interface BusEvents extends SharedEvents {
  AgencyReceiptChanged: undefined;
  AuthCodeChangedEvent: undefined;
  backToHomeTabEvent: undefined;
  BillFormDidChgMainDiscountEvent: {
    maindiscount: number | string;
    priceRound?: number | string;
    skuPriceRound?: number | string;
  };
  BillSettlementForceUpdate: undefined;
  CartoryDidChangedEvent: undefined;
  /** Goods were added to the shop's catalogue or removed from it. */
  CatalogueChanged: undefined;
  /** The service has refused a save or a command, and has asked no question. */
  ChangeRefused: undefined;
  /** A save or a command has failed without telling whether it was carried out. */
  ChangeWithoutAnswer: undefined;
  consigneePayParamChange: undefined;
  CurrentStockExport: ReportExport;
  CustomerDetaillDidLoadSuccessEvent: { payload: object };
  CustomerDidChangedEvent: PartnerChanged | undefined;
  /** A save or a command of this device has succeeded. */
  DataChanged: undefined;
  DBSyncFirstTimeFinished: undefined;
  DueAdjustBillChanged: undefined;
  GoodsAiImagesSyncedEvent: { pk: Id; docIds: readonly Id[] };
  InOutBillChanged: undefined;
  InventoryHandleListDataDidChangeEvent: undefined;
  InventoryListDataDidChangeEvent: undefined;
  LogisticsBillingSuccessed: {
    /** The bills that the waybill belongs to, joined by ",". */
    billIds?: string;
    bizOrderId?: Id;
    logisticsBillCode?: string;
    /** The logistics company. */
    providerId?: Id;
    manually?: boolean;
    isCancel?: boolean;
  };
  ORDER_CREATE_SUCCESS: undefined;
  ProviderDidChangedEvent: PartnerChanged | undefined;
  PurchaseAnalyseBilllExport: ReportExport;
  PurchaseBillByOrderDidChangedEvent: undefined;
  QuickBillingUpdate: undefined;
  ReceivableAdjustBillChanged: undefined;
  RECHARGESUCCESS: RecordSaved | undefined;
  RELOAD_WAITING_PICKING_LIST: undefined;
  REMOTE_CONFIG_CHANGED: { type?: string; codes?: readonly string[] };
  /** Goods were added to the replenishment cart or removed from it. */
  ReplenishCartDidChangedEvent: undefined;
  ReturnBillExport: ReportExport;
  SaleAnalyseBilllExport: ReportExport;
  saleBillByOrderDidChangedEvent: undefined;
  /** The id of the changed notice. Without it the whole list is reloaded. */
  SaleReturnNotiByBillsRefresh: Id | undefined;
  SellerDidChangedEvent: RecordSaved;
  ShopDidChangedEvent: RecordSaved;
  SpecialGoodsChanged: undefined;
  TransferBillChanged: undefined;
  UnitDidChangeEvent: RecordChanged;
}

export interface DeviceEvents extends SharedEvents {
  AuthStatusChangedEvent: undefined;
  brandDidChangedEvent: RecordChanged;
  changeCurShop: { shopId: string };
  ChangeSaleAnalysisDate: { prodate1: string; prodate2: string };
  ChangeTypeLanguage: { locale: string };
  CheckGoodsSuccess: RecordChanged;
  CustomerDidSelectEvent: { dwid?: Id };
  GoodsImageUploadComplete: { taskId: string; styleId: Id; success: boolean };
  PackTrackChangedEvent: undefined;
  PUCHASEINSUCCESS: undefined;
  PurchaseBillDidChangedEvent: RecordChanged;
  PurchaseOrderBillDidChangedEvent: RecordChanged;
  refreshStaffCommissionRuleConfigList: Record<string, never>;
  RequireGoodsOrderDidChangedEvent: RecordChanged;
  saleBillDidChangedSuccessEvent: RecordChanged;
  saleBillDidPrintEvent: RecordChanged;
  saleorderBillDidChangedSuccessEvent: RecordChanged;
  saleOrderBillDidPrintEvent: RecordChanged;
  sampleClothingLendingDidChangedSuccessEvent: RecordChanged;
  ServerLineChange: { lineUrl: string };
  SYS_PARAMS_CHANGED: { code: string; data: unknown };
  ThemeChanged: ThemeFlags;
  TransferInDidChangedSuccessEvent: RecordChanged;
  TransferINExportChangedSuccessEvent: { key: string };
  TransferOutByRequireSuccess: RecordChanged;
  TransferOutDidChangedSuccessEvent: RecordChanged;
  TransferOUTExportChangedSuccessEvent: { key: string };
  WaitPurchaseSuccess: RecordChanged;
}
