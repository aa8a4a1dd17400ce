/*
 * Takes a request to print a bill or labels and carries it through to the printers set up on this
 * device. For bills, `printBillReal` settles which printers to use, `printByOptions` goes through
 * them in turn, and `printOn` fetches the data for one printer and passes it to Bluetooth, to a
 * print program or, for a cloud printer, nowhere further. Labels go the other way round: one
 * request names the chosen printers together, and commands that come back in the answer go out
 * over Bluetooth. Both paths read the shared configuration list, which has to be loaded first. A
 * subclass changes the behaviour through `variant` and the batch methods.
 */
import { singleton } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { isIdSet } from '@client/base/util/isIdSet';
import { PressGuard } from '@client/base/util/PressGuard';
import { randomUuid } from '@client/base/util/randomUuid';
import type { ServerResult } from '@client/contract/operation';
import { ConfigScene, ConnectType, type PrinterConfig } from '@client/contract/printerConfig';
import { printerTypesData } from '@client/contract/printers';
import {
  type BarcodeAnswer,
  type PackageBatch,
  PRINT_CHANNEL_ID,
  type PrintData,
  type PrintParams,
} from '@client/contract/printing';
import { PrintType } from '@client/contract/printTypes';
import { toError } from '@client/platform/crash-report/toError';
import { Platform } from 'react-native';
import { AppStore } from '@/core/app/AppStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { askToSetUp } from './askToSetUp';
import { BlePrintHost } from './BlePrintHost';
import { BluetoothChannel, offerSettingsFor } from './BluetoothChannel';
import { BTPrintSvc } from './BTPrintSvc';
import { showPanel, showPrinterSheet } from './choosePrinters';
import { PrintApi } from './PrintApi';
import { PrintBarcodeType } from './PrintBarcodeType';
import { PrinterConfigs } from './PrinterConfigs';
import { ProgramChannel } from './ProgramChannel';
import { tagsOf } from './printerNames';
import {
  type BarcodeRequest,
  type ChosenBarcodeRequest,
  labelCountOf,
  type MethodRequest,
  type PrinterData,
  type PrintFailure,
  type PrintNavigation,
  type PrintRequest,
} from './printRequest';
import { cloudPrintTasks, type PrintConnection, printStation } from './printServices';
import { appVariant, type PrintVariant } from './printVariant';
import { relayCallbacks } from './relayCallbacks';
import { selectConfigs } from './selectConfigs';

export type PrintTasks = NonNullable<PackageBatch['jsonparam']>['printTasks'];

interface BarcodeJob {
  /** Printer commands. */
  printData?: string;
  globalId?: string;
  printerId?: PrinterData['printerId'];
  callback?(): void;
}

/**
 * Converted first, so that a numeric string matches as well as a number.
 */
const isBluetooth = ({ connectTypeId }: PrinterConfig) => Number(connectTypeId) === ConnectType.bluetooth;

const isCloud = ({ connectTypeId }: PrinterConfig) => Number(connectTypeId) === ConnectType.cloud;

/** A label request names no connect type, so the request interceptor can't tell that it is a cloud print. */
function followCloudLabels(chosen: readonly PrinterConfig[]): void {
  // In a mixed choice just the ids of the cloud printers are passed on, as strings. Without a
  // cloud printer the service isn't told of the print at all.
  const cloud = chosen.filter(isCloud);
  if (!cloud.length) return;
  cloudPrintTasks.service?.notePrintSubmitted();
  cloudPrintTasks.service?.checkPrinterStatusAsync(cloud.map(({ id }) => String(id)));
}

/** An alert about a cloud printer says enough. */
function announceSent(chosen: readonly PrinterConfig[]): void {
  // Both conditions count: a faulty cloud printer is no reason to withhold the success message
  // when the labels or the bill went to other printers.
  if (cloudPrintTasks.service?.isPrinterFaulty && chosen.some(isCloud)) toast.dismissLoading();
  else toast.success(i18n.t('sentToPrinter'));
}

/**
 * A replacer for `JSON.stringify`. Returning undefined drops the key at whatever depth it occurs,
 * so the logged list has no `password` entries.
 */
const withoutPassword = (key: string, value: unknown) => (key === 'password' ? undefined : value);

/** Prints bills, statements and labels on this device's printers. See docs/guides/printing.md. */
@singleton()
export class PrintSvc implements PrintConnection {
  readonly printerTypesData = printerTypesData;
  /** The last remote disconnect that was obeyed. */
  pushId = '';
  /**
   * One guard for the whole service, so a press for one bill also holds back a press for another.
   * A direct call of `printBillReal` doesn't pass through it.
   */
  private readonly guard = new PressGuard(1000);

  constructor(
    readonly printApi: PrintApi,
    readonly userStore: UserStore,
    readonly bizParamsStore: BizParamsStore,
    readonly btPrintSvc: BTPrintSvc,
    readonly appStore: AppStore,
    private readonly configs: PrinterConfigs,
    protected readonly bleHost: BlePrintHost,
  ) {}

  /** Observable. Undefined until the first load. */
  get printConfigs(): readonly PrinterConfig[] | undefined {
    // Read anew on each access, so a list that is loaded or shortened through `PrinterConfigs`
    // elsewhere shows up here at once.
    return this.configs.list;
  }

  /** Loads the configurations, and reports its own failure. */
  async getPrintConfig(): Promise<void> {
    // A failure leaves the list as it was. Callers therefore check `printConfigs` afterwards
    // instead of catching an error.
    try {
      await this.configs.load();
    } catch (error) {
      kwlog(`获取打印配置失败 ${JSON.stringify(toError(error).message)}`);
      toast.show(toError(error).message);
      return;
    }
    kwlog(`获取打印配置成功, 打印配置列表： ${JSON.stringify(this.printConfigs, withoutPassword)}`);
    // The list can still be undefined here, because `load` returns quietly on a non-zero code. The
    // relay is not awaited: its failure is logged and doesn't hold up printing.
    if (this.printConfigs?.some(isBluetooth)) this.initMqttSvc().catch((error) => kwlog(`mqtt->${error}`));
  }

  /** Loads the configurations if an earlier load has failed. Resolves with whether they are there. */
  async requirePrintConfig(): Promise<boolean> {
    // An empty list counts as loaded. Undefined is the one value that leads to another request.
    if (!this.printConfigs) await runWithLoading(() => this.getPrintConfig());
    return this.printConfigs !== undefined;
  }

  getPrinterSceneDesc(scene: number | string): string {
    return this.variant.sceneDescOf(scene);
  }

  readonly getPrinterConfigTags = tagsOf;

  // Bills

  /** Chooses the printers, prints and reports the outcome. A call within a second of an accepted one is dropped. */
  printBill(request: PrintRequest, navigation?: PrintNavigation): void {
    void this.guard.onPress(() => this.printBillReal(request, navigation));
  }

  /** Resolves when the only printer has been served, or when the user has been asked. */
  async printBillReal(request: PrintRequest, navigation?: PrintNavigation): Promise<void> {
    if (!this.printConfigs) await this.getPrintConfig();
    // Taken after the load. `printConfigs` is a getter, and a copy made earlier would still be
    // undefined.
    const { printConfigs, variant, bizParamsStore } = this;
    if (!printConfigs) return request.onUnprinted?.();
    const offered = selectConfigs(printConfigs, request, bizParamsStore.getUseSaleSeparate());
    // Lives as long as this request and is shared by repeated attempts from the panel. Say A and B
    // are chosen, A prints and B fails: the set holds A and the panel stays open. If the user
    // confirms both again, `left` is just B, so A doesn't print twice.
    const served = new Set<PrinterConfig>();
    const print = async (chosen: readonly PrinterConfig[], closePanel?: () => void) => {
      // In the panel the user can try again, with the printers that have failed.
      const left = chosen.filter((config) => !served.has(config));
      const { ok } = await runWithLoading(() => this.printByOptions(left, request, served, navigation));
      if (!ok && closePanel) return;
      // One served printer is enough for the request to count as printed: `callback` then runs in
      // spite of the failure of another.
      if (!ok && !served.size) return request.onUnprinted?.();
      // First, because a callback may close the topmost panel.
      closePanel?.();
      request.callback?.();
    };

    // A caller with `onUnprinted` handles the lack of printers itself, so the user isn't asked to
    // set one up.
    if (!offered.length && request.onUnprinted) request.onUnprinted();
    else if (!offered.length) askToSetUp(i18n.t('connectPrinterNow'), request.navigateCallBack);
    else if (offered.length === 1) await print(offered);
    else if (!variant.usesPanel(printConfigs, bizParamsStore.printerNumIsUnlimited === '1'))
      showPrinterSheet(offered, variant, print, request.onUnprinted);
    else
      await showPanel(offered, variant, {
        onChoose: print,
        // Cancelling can follow a partly successful attempt. Something is on paper then, so the
        // caller gets `callback` and not `onUnprinted`.
        onCancel: () =>
          (variant.callsBackOnCancel || served.size ? request.callback : request.onUnprinted)?.(),
      });
  }

  /** For a cloud printer this request is the print. */
  async fetchPrintData({ printType, param }: MethodRequest): Promise<PrintData> {
    // The comma tells several bills from one: `pk` '101,102' becomes a batch with a task for each
    // bill, while '101' takes the ordinary request.
    const isPackageBatch =
      (printType === PrintType.Sale || printType === PrintType.SaleDeliver) &&
      param.scene === ConfigScene.packageSticker &&
      param.connectTypeIds === ConnectType.cloud &&
      String(param.pk).includes(',');
    return isPackageBatch ? this.batchPrintPackage(param) : this.printApi.fetchPrintData(printType, param);
  }

  /** Has the server print the package sticker of each bill in `pk`, as a task of its own. */
  async batchPrintPackage(params: PrintParams): Promise<ServerResult> {
    return this.sendPackageBatch(params, this.packageTasks(params));
  }

  /** The ticket of a bill as HTML. `billType` is a `BillType`; only sales, purchases and their orders have a preview. */
  async loadPrintPreviewData(billType: number, pk: string | number): Promise<string> {
    const { printApi } = this;
    if (!this.printConfigs) await this.getPrintConfig();
    // If several receipt printers are configured, the last one in the list determines the preview.
    const config = this.printConfigs?.filter(({ scene }) => scene === ConfigScene.ticket).at(-1);
    if (!config) throw new Error(i18n.t('setUpReceiptPrinterFirst'));
    // The position is the bill type: 2 picks `fetchPurchasePrintPreview`, and 4 finds nothing and
    // ends in the error below. The chosen function is called detached from `printApi`, so these
    // four must work without `this`.
    const fetchPreview = [
      printApi.fetchPrintPreview,
      printApi.fetchSaleOrderPrintPreview,
      printApi.fetchPurchasePrintPreview,
      printApi.fetchPurchaseOrderPrintPreview,
    ][billType];
    if (!fetchPreview) throw new Error(i18n.t('_printing.noPreview'));
    return (await fetchPreview({ pk, printerConfigIds: config.id })).data?.html ?? '';
  }

  // Labels

  /** The first barcode printer, if there is one. */
  getBarCodePrintConfig(): PrinterConfig | undefined {
    return this.barcodeConfigs[0];
  }

  /** Chooses the barcode printers, prints and reports the outcome. Never rejects. */
  async showPrintAlertByConfigs(request: BarcodeRequest): Promise<void> {
    // Without a list it ends here, and `callBack` doesn't run.
    if (!(await this.requirePrintConfig())) return;
    const printerConfigs = this.barcodeConfigs;
    // `modalPortal.hide` runs when the user agrees to open the settings, not when the question
    // appears.
    if (!printerConfigs.length) askToSetUp(i18n.t('printBarcodeTip'), modalPortal.hide);
    else if (printerConfigs.length === 1) await this.printBarcodeByType({ ...request, printerConfigs });
    else await this.showNewBarcodePrint(request);
  }

  /**
   * Loads nothing itself. Until the configurations are there, the panel is offered an empty list.
   */
  showNewBarcodePrint(request: BarcodeRequest): Promise<void> {
    return showPanel(this.barcodeConfigs, this.variant, {
      onChoose: (printerConfigs, closePanel) => {
        // Closed before printing, unlike the panel for bills, so there is no second attempt from
        // the same panel.
        closePanel();
        return this.printBarcodeByType({ ...request, printerConfigs });
      },
    });
  }

  /** The server drives the printers that it reaches. Intended: of the Bluetooth printers, only the first gets the labels. */
  async printBarcodeByType(request: ChosenBarcodeRequest): Promise<void> {
    // Comes before the request because, for a cloud printer, the request already sets off the
    // print.
    followCloudLabels(request.printerConfigs);
    const { value: answer } = await runWithLoading(() => this.fetchBarcodes(request));
    // No answer means that the request failed, and then `callBack` doesn't run either.
    if (!answer) return;
    kwlog(`response = ${JSON.stringify(answer)}`);
    // Tells the caller that the server has answered. Labels for a Bluetooth printer have yet to be
    // sent at this point.
    request.callBack?.();
    // An answer without content leaves nothing to do on this device. With content, the commands in
    // it still have to go to the Bluetooth printer.
    if (!answer.content) return announceSent(request.printerConfigs);
    const print = async () => {
      const printData = await this.handleBarCodeResponsePromise(answer);
      await this.printBarCode({ printData, printerId: request.printerConfigs.find(isBluetooth)?.id });
    };
    await runWithLoading(print, { loading: `${i18n.t('sendingData')}...` });
  }

  /** Prints commands over Bluetooth. Offers the settings when there is no printer, and rejects on other failures. */
  async printBarCode(job: BarcodeJob): Promise<void> {
    // Resolves like a finished job, but prints nothing and doesn't run `callback`. The same holds
    // for a job without data.
    if (this.userStore.isCheckAccount && !this.variant.printsLabelsForCheckAccount) return;
    kwlog(`打印数据${JSON.stringify(job)}`);
    if (!job.printData) return;
    try {
      await this.bluetooth()._printCommand(job.printData, ConfigScene.barcode, job.globalId, job.printerId);
    } catch (failure) {
      kwlog(JSON.stringify(failure));
      // Once the settings have been offered the failure is dealt with, and rethrowing it would
      // tell the user twice. `callback` is skipped in both cases.
      if (offerSettingsFor(failure as PrintFailure)) return;
      throw failure;
    }
    job.callback?.();
  }

  /** The printer commands of a barcode response. Prints nothing. */
  async handleBarCodeResponsePromise(answer: BarcodeAnswer): Promise<string | undefined> {
    const { content } = answer;
    // Content without the wrapper already is the commands and is returned untouched, as is missing
    // content. Otherwise the commands are the text of a `data` element inside `main`.
    if (!content?.includes('<main')) return content;
    // Neither call is awaited, so parsing doesn't wait for the relays or the report. That is
    // possible because both catch their own errors.
    void this.disconnectPrinter(answer);
    void this.fetchPostApiPoint(answer);
    // Imported on demand, so the parser is loaded when the first wrapped answer arrives. The
    // import stands outside the `try`: its failure isn't reported as unreadable print data.
    const { _parseXml, childrenNamed } = await import('@client/print-module/sdk/template/parseXml');
    try {
      // Takes the first `data` element and ignores further ones. The error for a missing one is
      // thrown inside the `try`, so it reaches the user with the same translated text as a parse
      // error.
      const [data] = childrenNamed(_parseXml(content), 'data');
      if (!data) throw new Error('<main> has no <data>');
      return data.text;
    } catch (error) {
      const reason = JSON.stringify(toError(error).message);
      kwlog(`解析错误 ${reason} handleBarCodeResponse${JSON.stringify(answer)}`);
      throw new Error(punctuate`${i18n.t('readPrintDataFailed')}：${reason}`);
    }
  }

  /** Reports that print data was fetched. Never rejects. */
  async fetchPostApiPoint({ globalId }: BarcodeAnswer): Promise<void> {
    kwlog('fetch bury log');
    try {
      // Loading the host is part of the `try`, so a failed load is logged like a failed report.
      await (await this.bleHost.load()).postBlePrintData({}, 'fetch', globalId);
    } catch (error) {
      kwlog(`fetch error ${toError(error).message}`);
    }
  }

  // The relay

  async initMqttSvc(): Promise<void> {
    const station = printStation.service;
    const dispatch = this.bizParamsStore.value('sc_one2MoreDispatch');
    // Without a station, or if the variant declines for this parameter value, there is no relay
    // and the method resolves normally.
    if (!station || !this.variant.startsRelay(dispatch)) return;
    const { user } = this.userStore;
    const productInfo = {
      product: Platform.OS === 'ios' ? 'printAppIOS' : 'printAppAndroid',
      productVersion: this.appStore.appVersion,
      deviceNo: user?.mac,
      sn: user?.sn,
      productCode: this.variant.relayProductCode(),
      printUrl: `${user?.baseURL}/api.do`,
    };
    // Switched on before `init`, so that messages from the start of the connection are logged too.
    station.setDebug(true, (text) => kwlog(`mqtt->${text}`));
    kwlog(`initMqttSvc---${JSON.stringify(productInfo)}`);
    // The session id is added here and not in `productInfo`, which has just been written to the
    // log.
    await station.init({ ...productInfo, sessionId: user?.sessionid }, relayCallbacks(this.bleHost));
  }

  /** Asks the relays that hold the printer to release it. Never rejects. */
  async disconnectPrinter({ disconnectAddress }: PrintData): Promise<void> {
    kwlog(`disconnectAddress log ${disconnectAddress}`);
    try {
      if (disconnectAddress?.length) await printStation.service?.disconnectPrinter(disconnectAddress);
    } catch (error) {
      kwlog(`disconnectAddress error ${toError(error).message}`);
    }
  }

  // Hooks of the app shell

  setBlePrintConfig(): void {
    this.bleHost.loadWhenNeeded();
  }

  setBleOne2MoreModel(isOneToMany: boolean): void {
    this.bleHost.setConnectModel(isOneToMany);
  }

  connectInForeground(): void {
    // This hook and the next use `service`, not `load()`: if the Bluetooth host hasn't been
    // loaded, they leave it so.
    printStation.service?.resume();
    void this.bleHost.service?.connectInForeground();
  }

  disConnectInBackground(): void {
    printStation.service?.pause();
    void this.bleHost.service?.disConnectInBackground();
  }

  /** Releases the printers once per push, but never in the middle of a print. */
  handleRemoteDisconnect(pushId: string): void {
    const { service } = this.bleHost;
    // A push that arrives during a print isn't remembered. If it is delivered again when the
    // printer is idle, it is still obeyed.
    if (!service || service.isBusy || pushId === this.pushId) return;
    this.pushId = pushId;
    void service.disConnectByDevice('');
  }

  /**
   * A getter, so that the override in a subclass also takes effect in the methods inherited from
   * here.
   */
  protected get variant(): PrintVariant {
    return appVariant;
  }

  /**
   * For `pk` '7,8' it gives two tasks, with `billId` '7' and '8' and a random `taskId` each. A
   * single id gives one task, and a missing one throws.
   */
  protected packageTasks({ pk }: PrintParams): PrintTasks {
    if (!pk) throw new Error(i18n.t('chooseBillsToPrint'));
    return String(pk)
      .split(',')
      .map((billId) => ({ billId, taskId: randomUuid() }));
  }

  /**
   * Receives the tasks instead of making them. Their ids are random, so a subclass that also lists
   * the tasks has to send the very same ones.
   */
  protected sendPackageBatch(params: PrintParams, printTasks: PrintTasks): Promise<ServerResult> {
    const jsonparam = { async: '1', printTasks } as const;
    return this.printApi.fetchBatchWrappingTape({ ...params, printChannelId: PRINT_CHANNEL_ID, jsonparam });
  }

  /**
   * An arrow function keeps `this` when the channels call it. It passes the content alone, so no
   * relay is asked to disconnect and the fetch report has no `globalId`.
   */
  private readonly unwrap = (content: string) => this.handleBarCodeResponsePromise({ content });

  /**
   * Built for each job, because `isForEachPrinter` depends on how many printers the job has. Label
   * jobs use the default.
   */
  private bluetooth(isForEachPrinter = false) {
    return new BluetoothChannel(this.bleHost, this.variant, this.unwrap, isForEachPrinter);
  }

  private get program() {
    return new ProgramChannel(this.btPrintSvc, this.userStore, this.unwrap);
  }

  private get barcodeConfigs(): PrinterConfig[] {
    return this.printConfigs?.filter(({ scene }) => scene === ConfigScene.barcode) ?? [];
  }

  /**
   * Serves one printer at a time, the largest connect type first, and adds it to `served`. A failed fetch doesn't keep the
   * other printers from printing. It rejects at the end.
   */
  private async printByOptions(
    chosen: readonly PrinterConfig[],
    request: PrintRequest,
    served: Set<PrinterConfig>,
    navigation?: PrintNavigation,
  ): Promise<void> {
    const failures: Error[] = [];
    // Sorts a copy, since `chosen` is read-only: connect types 1, 3, 2 are served as 3, 2, 1, and
    // equal ones keep their order.
    for (const config of [...chosen].sort((a, b) => b.connectTypeId - a.connectTypeId)) {
      try {
        await this.printOn(config, request, chosen.length > 1, navigation);
        // Reached when `printOn` has resolved. A printer that threw stays out of the set and is
        // tried again on the next attempt.
        served.add(config);
      } catch (error) {
        failures.push(toError(error));
      }
    }
    kwlog(`打印结束：${JSON.stringify(chosen.map(({ id }) => id))}`);
    // Equal messages are shown once. Failures 'x', 'y', 'x' give one new error with 'x' and 'y' on
    // two lines. If the messages are all the same, the first error is rethrown as it is, with its
    // other properties.
    const messages = new Set(failures.map(({ message }) => message));
    if (failures.length) throw messages.size > 1 ? new Error([...messages].join('\n')) : failures[0];
  }

  private async printOn(
    config: PrinterConfig,
    request: PrintRequest,
    isForEachPrinter: boolean,
    navigation?: PrintNavigation,
  ): Promise<void> {
    // A copy with parameters for this printer. The caller's request stays unchanged for the next
    // one in the loop.
    const own = { ...request, param: this.paramsFor(config, request) };
    toast.loading();
    kwlog(`1种方式打印 ${JSON.stringify(own)}`);
    const start = Date.now();
    const data = { ...(await this.fetchPrintData(own)), printerId: config.id };
    // Not awaited, so a relay that is slow to answer doesn't delay the print.
    if (this.variant.releasesPrinter) void this.disconnectPrinter(data);
    // Bluetooth also gets the milliseconds that the fetch took. For a cloud printer the fetch was
    // the print, so the outcome is just announced. The remaining connect types go to a print
    // program at the address in `config.params`.
    if (isBluetooth(config)) await this.bluetooth(isForEachPrinter).blePrint(data, own, Date.now() - start);
    else if (config.connectTypeId === ConnectType.cloud) announceSent([config]);
    else await this.program.btServerPrint(data, own, navigation, config.params);
  }

  private paramsFor(config: PrinterConfig, { param }: PrintRequest): PrintParams {
    // The printer's values are written after `...param` and so win over the caller's. The count is
    // the exception: with 3 from the caller and 1 in the configuration, a package sticker prints 3
    // and other scenes print 1. A caller's count of 0 falls back to the configuration.
    const { id, scene, connectTypeId, printerTypeId, printCount, params } = config;
    return {
      ...param,
      title: this.variant.titleOf(config),
      connectTypeIds: connectTypeId,
      printerType: printerTypeId,
      printerConfigIds: id,
      // The caller may know the number of packages.
      printCount: (scene === ConfigScene.packageSticker && param.printCount) || printCount,
      scene,
      proxyId: isIdSet(params?.proxyId) ? params.proxyId : undefined,
    };
  }

  private fetchBarcodes(request: ChosenBarcodeRequest): Promise<BarcodeAnswer> {
    const { printApi } = this;
    // One request covers the chosen printers: ids 4 and 9 are sent as '4,9'.
    const printerConfigIds = request.printerConfigs.map(({ id }) => id).join(',');
    const printers = { printChannelId: PRINT_CHANNEL_ID, printerConfigIds };
    if (request.type === PrintBarcodeType.PRINT_BATCH) {
      return printApi.printMatBarCodeBatch({
        jsonparam: { details: request.skus.map(labelCountOf) },
        ...printers,
      });
    }
    // Types other than the batch and the sale take the purchase request. Like the previews, the
    // function is called without `this`.
    const isSale = request.type === PrintBarcodeType.PRINT_SALE;
    return (isSale ? printApi.fetchSalePrintBarCode : printApi.fetchPurPrintBarCodeData)({
      pk: request.pk,
      ...printers,
    });
  }
}
