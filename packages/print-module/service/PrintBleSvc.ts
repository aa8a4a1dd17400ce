import { loadStored } from '@client/base/storage/loadStored';
import { isText, recordOf } from '@client/base/storage/shapes';
import type { FirmwareCheck, PrinterModelId } from '@client/contract/printers';
import { toError } from '@client/platform/crash-report/toError';
import type { ProgressEmitter } from '../sdk/firmware/transferFirmware';
import { osRules } from '../sdk/osRules';
import { PrintLogUtl } from '../sdk/PrintLogUtl';
import type { SdkCallbacks } from '../sdk/TavroPrintSvc';
import type { PrinterTypeRecord, ProductInfo } from '../sdk/types';
import { connectErrors } from './connectErrors';
import { isSprtModel, isZkModel, type PrintUse, printUsesOf } from './modelRules';
import { PrintBleState, StoredKey } from './PrintBleState';
import { PrinterConnection } from './PrinterConnection';
import { PrinterFinder } from './PrinterFinder';
import { PrinterResolver } from './PrinterResolver';
import { PrinterTypes } from './PrinterTypes';
import { PrintJobs } from './PrintJobs';
import { PrintReports } from './PrintReports';
import { PrintTaskList } from './PrintTaskList';
import { SceneMemory } from './SceneMemory';
import { TaskRecovery } from './TaskRecovery';
import type { CloudBoxResult, PrintBleOptions, PrintCallback, PrinterTestRequest, SceneId } from './types';

const TEST_BILL = `<main>
  <row align="center" font="3">打印测试</row>
  <row>Test print 0123456789</row>
  <row><image imagetype="qrcode" url="0123456789"/><image imagetype="barcode" url="0123456789"/></row>
</main>`;

export const shouldWatchAppState = (options?: PrintBleOptions): boolean => !options?.disableAppStateReconnect;

/** The Bluetooth print service. The app uses one instance, `printBleSvc`, which outlives sessions. */
export class PrintBleSvc extends PrintBleState {
  private readonly reports = new PrintReports(this);
  private readonly types = new PrinterTypes();
  private readonly connection = new PrinterConnection(this, this.reports);
  private readonly finder = new PrinterFinder(this, this.reports);
  private readonly memory = new SceneMemory(this, this.types);
  private readonly resolver = new PrinterResolver(this, this.memory, this.finder, this.connection);
  private readonly list = new PrintTaskList(this, this.connection, this.reports);
  private readonly recovery = new TaskRecovery(this, this.list);
  private readonly jobs = new PrintJobs(
    this,
    this.list,
    this.resolver,
    this.connection,
    this.finder,
    this.reports,
  );
  private sdkStart?: Promise<void>;

  // Printing
  readonly printBills = this.jobs.printBills.bind(this.jobs);
  readonly printCommand = this.jobs.printCommand.bind(this.jobs);
  /** Relay jobs name their printer with the option `macAddress`. */
  readonly printBillsByMqtt = this.printBills;
  readonly printCommandByMqtt = this.printCommand;
  readonly printTag = this.jobs.printTag.bind(this.jobs);
  readonly printConnnect = this.jobs.printConnnect.bind(this.jobs);

  // The task list
  readonly addPrinterTasks = this.list.addPrinterTasks.bind(this.list);
  readonly clearAllTask = this.list.clearAllTask.bind(this.list);
  readonly sendTaskNotify = this.list.sendTaskNotify.bind(this.list);
  readonly setCloudTaskSummary = this.list.setCloudTaskSummary.bind(this.list);
  readonly startQueryPrintTask = this.recovery.startQueryPrintTask.bind(this.recovery);
  readonly stopQueryPrint = this.recovery.stopQueryPrint.bind(this.recovery);
  readonly updatePrintTaskSate = this.recovery.updatePrintTaskSate.bind(this.recovery);
  readonly updateProcessPrintState = this.recovery.updateProcessPrintState.bind(this.recovery);
  readonly checkPrintResult = this.recovery.checkPrintResult.bind(this.recovery);
  readonly reTryPrint = this.recovery.reTryPrint.bind(this.recovery);
  readonly retryPrintTask = this.recovery.retryPrintTask.bind(this.recovery);
  readonly cancelReTryPrint = this.recovery.cancelReTryPrint.bind(this.recovery);

  // Finding and connecting printers
  readonly devices = this.finder.devices;
  readonly startScan = this.finder.startScan.bind(this.finder);
  readonly stopScan = this.finder.stopScan.bind(this.finder);
  readonly scaning = this.finder.scaning.bind(this.finder);
  readonly bleSectionData = this.finder.bleSectionData.bind(this.finder);
  readonly loadMySelefBlePrintMacs = this.finder.loadMySelefBlePrintMacs.bind(this.finder);
  readonly detectBleDevice = this.connection.detectBleDevice.bind(this.connection);
  readonly connect = this.connection.connect.bind(this.connection);
  readonly connectToDevice = this.connection.connectToDevice.bind(this.connection);
  readonly disConnect = this.connection.disConnect.bind(this.connection);
  readonly disConnectByDevice = this.connection.disConnectByDevice.bind(this.connection);
  readonly backgroundDisConnect = this.connection.backgroundDisConnect.bind(this.connection);
  readonly setBleOne2MoreModel = this.connection.setBleOne2MoreModel.bind(this.connection);
  readonly checkPermission = this.connection.checkPermission.bind(this.connection);
  readonly getDeviceMac = this.getDeviceMacWithDeviceId.bind(this);

  // Printer types and scenes
  readonly getAllPrinterTypes = this.types.getAllPrinterTypes.bind(this.types);
  readonly getCurrentPrinterType = this.types.getCurrentPrinterType.bind(this.types);
  readonly setBleDeviveIdByScene = this.memory.setBleDeviveIdByScene.bind(this.memory);
  readonly getBleDeviveIdByScene = this.memory.getBleDeviveIdByScene.bind(this.memory);
  readonly setBlePrintTypeByScene = this.memory.setBlePrintTypeByScene.bind(this.memory);
  readonly getBlePrintTypeByScene = this.memory.getBlePrintTypeByScene.bind(this.memory);
  readonly restoreConfiguredPrinter = this.memory.restoreConfiguredPrinter.bind(this.memory);
  readonly getPrintDeviceId = this.resolver.getPrintDeviceId.bind(this.resolver);

  // Reports
  readonly postPrintEvent = this.reports.postPrintEvent.bind(this.reports);
  readonly postBlePrintData = this.reports.postBlePrintData.bind(this.reports);

  /** Replaced at every change, which the device event "reloadTaskInfoData" announces. */
  get printerTasks() {
    return this.list.printerTasks;
  }

  get failePrinterTasks() {
    return this.list.failePrinterTasks;
  }

  get cloudTaskSummary() {
    return this.list.cloudTaskSummary;
  }

  /** Whether a match, a print or a firmware upgrade is running. */
  get isBusy(): boolean {
    return this.connection.isMatching || this.list.queueingCalls > 0 || this.tavroPrintSvc.isBusy;
  }

  /**
   * Takes the host's options and restores the last printer. The offer of earlier failed prints follows in the
   * background. Bluetooth itself starts at its first use, so a user without a printer is never asked for permissions.
   */
  async startSession(options: PrintBleOptions): Promise<void> {
    this.options = options;
    this.btType = options.btType ?? osRules().defaultTransport;
    this.showOned2More = options.showOned2More ?? false;
    this.sdkStart = undefined;
    this.productInfo = options.productInfo ?? {};
    await Promise.all([this.readProductInfo().catch(() => {}), this.loadLocalData()]);
    this.updateTavroPrintSvcInfo().catch((error) => this.logHandle(`updateTavroPrintSvcInfo ${error}`));
  }

  /** Ends the scan, the polling and the connections, and drops what belongs to the session. */
  endSession(): void {
    this.recovery.stopQueryPrint();
    this.list.endSession();
    this.connection.cancelRelease();
    void this.stopScan();
    void this.disConnectByDevice();
    this.options = {};
    this.productInfo = {};
    this.printerList = [];
    this.finder.mySelfBleMacs = [];
  }

  startSdk(): Promise<void> {
    this.sdkStart ??= this.initTavroPrintSvc();
    return this.sdkStart;
  }

  /** Restores the last printer type, matched printer and connection model. */
  async loadLocalData(): Promise<void> {
    const [type, deviceId, model] = await Promise.all([
      loadStored(StoredKey.printerType, recordOf<PrinterTypeRecord>()),
      loadStored(StoredKey.printer, isText),
      loadStored(StoredKey.connectModel, isText),
    ]);
    this.selectDefaultPrinterType(type);
    this.setCurrMatchBleDeviceID(deviceId);
    const isOneToMany = model !== '0' || this.needsOneToMany;
    // Not awaited: in the one-to-one model this connects a printer that may be switched off.
    this.setBleOne2MoreModel(isOneToMany).catch((error) => this.logHandle(`loadLocalData ${error}`));
  }

  /** Refreshes the disconnect delays and the SDK's product information, and checks the results of earlier prints. */
  async updateTavroPrintSvcInfo(): Promise<void> {
    const delays = this.reports.getDisConnectConfig();
    this.tavroPrintSvc.setProductInfo({ ...(await this.readProductInfo()), product: osRules().productCode });
    this.logHandle(`tavroPrintSvc = ${JSON.stringify(this.tavroPrintSvc.productInfo)}`);
    await this.checkPrintResult();
    this.disConnectDelayConfig = await delays;
  }

  /** Forgets the matched printer, its type and the scene's plain cache entries, and disconnects that scene's printer. */
  async deleteBleCacheID(scene: SceneId): Promise<void> {
    const cachedId = await this.memory.printers.get(scene);
    this.setCurrMatchBleDeviceID();
    this.selectDefaultPrinterType();
    await this.setBleDeviveIdByScene(scene);
    await this.disConnectByDevice(cachedId);
  }

  /** In the one-to-one model, connects the matched printer again. Never rejects. */
  async connectInForeground(): Promise<void> {
    if (!shouldWatchAppState(this.options) || this.bleOne2MoreModel || !this.currMatchBleDeviceID) return;
    await this.connect(this.currMatchBleDeviceID).catch((error) =>
      this.logHandle(`connectInForeground ${error}`),
    );
  }

  /** Releases the printers, unless one is in use: the system's pairing dialog sends the app to the background too. */
  async disConnectInBackground(): Promise<void> {
    if (shouldWatchAppState(this.options) && !this.isBusy) await this.disConnectByDevice();
  }

  /** Queues one bill on the matched printer. */
  printBill(content: string, callback?: PrintCallback): Promise<void> {
    return this.printBills([content], callback);
  }

  printerTest(callback?: PrintCallback): Promise<void> {
    return this.printBill(TEST_BILL, callback);
  }

  async checkFirmwareUpgrade(): Promise<FirmwareCheck> {
    const { options, currMatchBleDeviceID } = this;
    const typeId = this.getUserSelectedPrinterTypeId();
    if (!currMatchBleDeviceID || !typeId || !options.checkFirmwareUpgrade) return { upgradeFlag: 0 };
    const result = await options.checkFirmwareUpgrade(await this.getDeviceMac(currMatchBleDeviceID), typeId);
    this.logHandle(`固件升级${JSON.stringify(result)}`);
    return result;
  }

  /** Resolves when the matched printer has taken the image, and disconnects it so that it can restart. */
  async upgradeFirmware(
    name: string | undefined,
    upgradeUrl: string,
    progress?: ProgressEmitter,
  ): Promise<void> {
    const deviceId = this.currMatchBleDeviceID;
    if (!deviceId) throw connectErrors.noPrinter();
    this.logHandle(`upgradeFirmware ${name}`);
    await this.startSdk();
    try {
      await this.tavroPrintSvc.upgradeFirmware(deviceId, upgradeUrl, progress);
    } finally {
      await this.disConnectByDevice(deviceId);
    }
  }

  isSprtPriner(): boolean {
    return isSprtModel(this.getUserSelectedPrinterTypeId());
  }

  isZKPrinter(): boolean {
    return isZkModel(this.getUserSelectedPrinterTypeId());
  }

  printUseTypes(modelId: PrinterModelId | undefined = this.getUserSelectedPrinterTypeId()): PrintUse[] {
    return printUsesOf(modelId);
  }

  async onPrinterTest(request: PrinterTestRequest): Promise<void> {
    await this.options.onPrinterTest?.(request);
  }

  /** Whether the add-printer screen must test a print program itself, because the host does not. */
  needLocalPrintTest(): boolean {
    return !this.options.onPrinterTest;
  }

  async getCloundBoxType(request: { code: string }): Promise<CloudBoxResult> {
    return (await this.options.getCloundBoxType?.(request)) ?? {};
  }

  /** Never rejects: what keeps the SDK from starting is reported by the scan or the connect that follows. */
  private async initTavroPrintSvc(): Promise<void> {
    const callbacks: SdkCallbacks = {
      refreshPrintTask: (task) => {
        this.logHandle(`one2more-------${this.bleOne2MoreModel}`);
        this.resolver.synUUIDByPrinterList();
        this.list.refreshPrintTask(task);
      },
    };
    const logFailure = (error: unknown) => this.logHandle(`打印库 初始化异常${toError(error).message}`);
    PrintLogUtl.setDebug(true, (text) => this.logHandle(`bt->${text}`));
    const productInfo = await this.readProductInfo().catch((error): ProductInfo => {
      logFailure(error);
      return { btType: this.btType };
    });
    this.logHandle(`打印库 初始化信息${JSON.stringify(productInfo)}`);
    await this.tavroPrintSvc.init(productInfo, callbacks).catch(logFailure);
  }

  /** Keeps the host's product information and returns it in the SDK's form. */
  private async readProductInfo(): Promise<ProductInfo> {
    const { options } = this;
    const info = (await options.getProductInfo?.()) ?? options.productInfo ?? {};
    if (options === this.options) this.productInfo = info;
    const { appName: product, productVersion, deviceno, url, sessionid, sn, isReviewer } = info;
    const session = { deviceNo: deviceno, printUrl: url, sessionId: sessionid, sn };
    return { btType: this.btType, product, productVersion, ...session, isReviewer };
  }
}

export const printBleSvc = new PrintBleSvc();
