import { assumed } from './assumed';
import { byApiKey, byInterface, type Operation, type RecordResult, type ServerResult } from './operation';
import type { ConfigScene, ConnectType, PrinterConfig } from './printerConfig';
import { type PrinterModelId, printerModelId } from './printers';

/** This client's print channel. Every print request carries it. */
export const PRINT_CHANNEL_ID = 6;

type Id = string | number;

/** What a page asks to print. The fields depend on the print type. */
export interface PrintSubject {
  /** One bill id, or several joined with ",". */
  pk?: Id;
  ids?: string;
  deliverHistory?: boolean;
  deliverType?: string;
  /** Statements: the partner, the period, the shop and the report. */
  clientid?: Id;
  prodate1?: string;
  prodate2?: string;
  shopid?: Id;
  target?: Id;
  /** Warehouse prints: the scenes to print in. */
  scenes?: readonly ConfigScene[];
  jsonParam?: { pickingBillIds?: readonly Id[]; pickingWaveId?: Id; providerId?: Id };
  printWavePackage?: boolean;
  locatIds?: string;
  printCount?: number;
}

/** One chosen configuration, as a print request names it. */
export interface PrintMethod {
  title: string;
  connectTypeIds: ConnectType;
  printerType?: Id;
  printerConfigIds?: Id;
  printCount?: number;
  scene: ConfigScene;
}

export interface PrintParams extends PrintSubject, Partial<PrintMethod> {
  printChannelId?: number;
  /** Tells apart the print types that share an operation. */
  printType?: number;
  /** The print program's client id. */
  proxyId?: string;
}

/** What one printer is to print. It has no content when the server drives the printer itself. */
export interface PrintData {
  /** An XML bill template, or printer commands. */
  content?: string;
  /** Several documents; entries may be empty. */
  contents?: string[];
  /** Printer commands, possibly wrapped like the `content` of a `BarcodeAnswer`. */
  val?: string;
  globalId?: string;
  /** A list, or one text joined with ",". */
  globalIds?: string[] | string;
  /** Relays that hold the printer, each as "host:port?printer". */
  disconnectAddress?: string[];
}

/** A "callInterface.do" operation returns the print data next to `code`, an "api.do" operation in `data`. */
export type PrintOperation = Operation<PrintParams, ServerResult<PrintData> & PrintData>;

/** `content` is empty, printer commands, or `<main><data>commands</data></main>`. */
export type BarcodeAnswer = RecordResult<Pick<PrintData, 'content' | 'disconnectAddress'>>;

export interface BarcodePrinters {
  printChannelId: number;
  /** Joined with ",". */
  printerConfigIds?: Id;
}

export interface LabelCount {
  styleid: Id;
  colorid: Id;
  sizeid: Id;
  num: Id;
}

export interface PackageBatch extends PrintParams {
  jsonparam?: { async: '1'; printTasks: { billId: string; taskId: string }[] };
}

export interface ConfigSave {
  /** 1 when the account allows any number of printers. */
  multiplePrint: number;
  multipleLabelPrint?: number;
  jsonParam: PrinterConfig | { id: number; clientDeviceNo?: string; flag: '-1' };
}

export interface PrintLanguage {
  code: string;
  name?: string;
  desc: string;
}

export interface PrintTemplate {
  /** 1 is the default of every scene. */
  id: number;
  name: string;
}

export interface PrinterTest {
  proxyId?: number;
  scene?: Id;
  printerConfigId?: Id;
}

export const printConfigOps = {
  list: byApiKey<
    { clientDeviceNo?: string; flag: 1; pageSize: number },
    ServerResult<{ rows?: PrinterConfig<string>[] }>
  >('qv-print-v2-printerConfig-findBySnAndClientDeviceNo', {
    numbers: {
      connectTypeId: 1,
      id: 1,
      multipleLabelPrint: 1,
      printChannelId: 1,
      printCount: 1,
      printerType: printerModelId,
      scene: 1,
      templateComFlag: 1,
      templateId: 1,
    },
  }),
  /** Creates, updates, or deletes with `flag` "-1". */
  save: byApiKey<ConfigSave>(assumed('qv-print-v2-printerConfig-save')),
  checkPrinter: byApiKey<
    { printerMac: string; sn?: Id },
    ServerResult<{ printerType?: PrinterModelId; btPassword?: string }>
  >(assumed('qv-print-printer-check'), { numbers: { printerType: printerModelId } }),
  cloudBoxType: byApiKey<{ code: string }, ServerResult<{ info?: { usb_port_num?: number } }>>(
    assumed('qv-print-cloudBox-getType'),
    { numbers: { usb_port_num: 1 } },
  ),
  languages: byApiKey<object, ServerResult<{ rows?: PrintLanguage[] }>>(assumed('qv-print-language-list')),
  templates: byApiKey<{ scene: number }, ServerResult<{ rows?: PrintTemplate[] }>>(
    assumed('qv-print-template-list'),
    {
      numbers: { id: 1 },
    },
  ),
  /** The server prints a test page through the print program. */
  testProgram: byApiKey<PrinterTest>(assumed('qv-print-printTestData')),
};

const interfacePrint = (id: string): PrintOperation => byInterface(id);
const keyPrint = (id: string): PrintOperation => byApiKey(id);

/** For a cloud printer, the request is the print. */
export const printOps = {
  sale: interfacePrint('cs-printSaleTrade'),
  packageSticker: interfacePrint('cs-printTradePackage'),
  deliveries: interfacePrint('cs-printDeliverBillBatch'),
  waitingDelivery: interfacePrint('cs-printWaitDeliverBill'),
  saleOrder: interfacePrint('cs-printSaleOrderTrade'),
  saleOrderWithDeliveries: interfacePrint(assumed('cs-printSaleOrderDeliver')),
  owingOrders: keyPrint('qv-vek-owing-deliver-printOwingBill'),
  saleReturnNotice: interfacePrint(assumed('cs-printSalesBackOrder')),
  purchase: interfacePrint('cs-printPureTrade'),
  purchaseOrder: interfacePrint('cs-printPureOrderTrade'),
  transfer: interfacePrint('cs-printMoveTrade'),
  requireGoods: interfacePrint('cs-printInvAskTrade'),
  customerStatement: interfacePrint(assumed('cs-printCustomerStatement')),
  providerStatement: interfacePrint(assumed('cs-printProviderStatement')),
  cloudReport: keyPrint('qv-print-pdf-cloudBox'),
  waybill: keyPrint(assumed('qv-logis-printLogisOrder')),
  cloudWaybill: keyPrint('qv-logis-printLogisOrderByCloudBox'),
  test: keyPrint(assumed('qv-print-printTestPage')),
  locations: keyPrint('qv-vek-wms-printInvLocats'),
  wave: keyPrint('qv-vek-wms-printPickingWave'),
  waveTicket: keyPrint('qv-vek-wms-printPickingWaveTicket'),
  waveWaybill: keyPrint('qv-vek-wms-printPickingWaveLogisOrder'),
  waveSticker: keyPrint('qv-vek-wms-printPickingWavePackageStick'),
  picking: keyPrint('qv-vek-wms-printPickingBill'),
  pickingTicket: keyPrint('qv-vek-wms-printPickingBillTicket'),
  pickingWaybill: keyPrint('qv-vek-wms-printPickingBillLogisOrder'),
  pickingSticker: keyPrint('qv-vek-wms-printPickingBillPackageStick'),
  reversePicking: keyPrint('qv-vek-wms-printReservePickingBill'),
  receivedReturn: keyPrint(assumed('qv-vek-wms-printReceiveBack')),
};

export const packageBatchOps = {
  print: byInterface<PackageBatch>('cs-batchPrintTradePackages'),
  taskStates: byApiKey<
    { jsonParam: { taskIds: string[] } },
    ServerResult<{ rows?: { taskId: string; status: string }[] }>
  >('qv-print-getTaskStatus'),
};

const preview = (id: string) =>
  byApiKey<{ pk: Id; printerConfigIds?: Id }, ServerResult<{ html?: string }>>(id);

export const printPreviewOps = {
  sale: preview(assumed('qv-print-sale-preview')),
  saleOrder: preview(assumed('qv-print-saleOrder-preview')),
  purchase: preview(assumed('qv-print-purchase-preview')),
  purchaseOrder: preview(assumed('qv-print-purchaseOrder-preview')),
};

export const barcodeOps = {
  sale: byInterface<BarcodePrinters & { pk: Id }, BarcodeAnswer>('cs-salePrintBarCode'),
  purchase: byInterface<BarcodePrinters & { pk: Id }, BarcodeAnswer>('cs-purPrintBarCode'),
  /** Of the goods of a receipt. */
  transfer: byInterface<BarcodePrinters & { pk: Id }, BarcodeAnswer>('cs-movePrintBarCode'),
  batch: byInterface<Partial<BarcodePrinters> & { jsonparam: { details: LabelCount[] } }, BarcodeAnswer>(
    'cs-printBarCode',
  ),
};
