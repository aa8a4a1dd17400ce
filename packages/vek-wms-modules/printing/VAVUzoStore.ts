import { singleton } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { recordOf } from '@client/base/storage/shapes';
import { PressGuard } from '@client/base/util/PressGuard';
import type { ConfigScene } from '@client/contract/printerConfig';
import type { PrintSubject } from '@client/contract/printing';
import { PrintScene, PrintType } from '@client/contract/printTypes';
import type { Id } from '@client/contract/session';
import { PickingBillType } from '@client/contract/warehouse';
import { GlobalData } from '@client/vek-component/provider/GlobalData';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { type PrintNavigation, warehousePrinting } from './warehousePrinting';

/** What is printed when goods have left the warehouse. */
export interface AutoPrintConfig {
  /** Prints without being asked. */
  open: boolean;
  boxLabel: boolean;
  express: boolean;
  eTicket: boolean;
  /** The logistics company of the waybills. */
  expressCompanyInfo?: { providerId: Id; name?: string };
}

interface PickingPrint {
  /** One id, or a text of several joined by ",". */
  pickingBillId: Id;
  billType: PickingBillType;
  /** Prints all that applies to the type of bill, whatever the settings. */
  isPrintAll?: boolean;
  /** Says nothing if there is nothing to print. */
  silence?: boolean;
  exculudePrintScenes?: readonly ConfigScene[];
  navigation?: PrintNavigation;
}

interface ReservedPrint {
  pickingBillIds: readonly Id[];
  waveId?: Id;
  /** By default the papers of the settings. */
  printScenes?: readonly ConfigScene[];
  /** Called also if nothing could be printed. */
  onPrinted?(): void;
  navigation?: PrintNavigation;
}

type Paper = keyof typeof PrintScene;

/** In the order in which they are printed. */
const PAPERS: readonly Paper[] = ['boxLabel', 'express', 'eTicket'];

/** A text that sends the user to the settings for printing after a delivery. */
const withSettingsPage = (key: 'nothingToPrint' | 'chooseCourierInPrintSettings') =>
  i18n.t(key, { page: i18n.t('_sendGoods.printAfter') });

/** The settings for printing after a delivery, kept on the device for each account, and the warehouse's prints. */
@singleton()
export class VAVUzoStore {
  @observable.ref autoPrintAfterSendConfig: AutoPrintConfig = {
    open: false,
    boxLabel: false,
    express: false,
    eTicket: false,
  };

  private readonly storageKey = `autoPrintAfterSend-${GlobalData.provider?.userInfo?.epid}`;
  private readonly loaded: Promise<void>;
  private readonly guard = new PressGuard();

  constructor() {
    makeObservable(this);
    this.loaded = this.loadConfig();
  }

  private async loadConfig() {
    const before = this.autoPrintAfterSendConfig;
    const stored = await loadStored(this.storageKey, recordOf<AutoPrintConfig>());
    // A change that the user made meanwhile takes precedence.
    if (stored && this.autoPrintAfterSendConfig === before)
      runInAction(() => {
        this.autoPrintAfterSendConfig = stored;
      });
  }

  @action setAutoPrintAfterSendConfig(changes: Partial<AutoPrintConfig>) {
    this.autoPrintAfterSendConfig = { ...this.autoPrintAfterSendConfig, ...changes };
    void localStorage.save({ key: this.storageKey, data: this.autoPrintAfterSendConfig });
  }

  get printSvc() {
    return warehousePrinting.service;
  }

  /** Prints box labels, waybills and tickets of picking bills. A second call within a second is ignored. */
  async printPickingBill(print: PickingPrint): Promise<void> {
    await this.guard.onPress(() => this.printPicking(print));
  }

  private async printPicking(print: PickingPrint): Promise<void> {
    const { pickingBillId, billType, isPrintAll, exculudePrintScenes = [], navigation } = print;
    await this.loaded;
    const papers = PAPERS.filter(
      (paper) =>
        (isPrintAll || this.autoPrintAfterSendConfig[paper]) &&
        // Only customers get parcels.
        (paper === 'eTicket' || Number(billType) === PickingBillType.Order),
    );
    const scenes = papers
      .map((paper) => PrintScene[paper])
      .filter((scene) => !exculudePrintScenes.includes(scene));
    if (!scenes.length) {
      if (!print.silence) alertHelper.alert(withSettingsPage('nothingToPrint'));
      return;
    }
    const pickingBillIds = typeof pickingBillId === 'string' ? pickingBillId.split(',') : [pickingBillId];
    this.printScenes(PrintType.ePickingBill_WMS, scenes, { pickingBillIds }, navigation);
  }

  /** Prints what the settings ask for, for all picking bills of a picking task. */
  async printWave(print: {
    waveId: Id;
    removePrintScenes?: readonly ConfigScene[];
    navigation?: PrintNavigation;
  }): Promise<void> {
    const { waveId, removePrintScenes = [], navigation } = print;
    await this.loaded;
    const scenes = this.chosenScenes(PAPERS).filter((scene) => !removePrintScenes.includes(scene));
    if (scenes.length) this.printScenes(PrintType.Wave_WMS, scenes, { pickingWaveId: waveId }, navigation);
  }

  /** Without a waybill scene there is no logistics company to name. */
  private printScenes(
    printType: PrintType,
    scenes: readonly ConfigScene[],
    jsonParam: NonNullable<PrintSubject['jsonParam']>,
    navigation?: PrintNavigation,
  ) {
    const { expressCompanyInfo } = this.autoPrintAfterSendConfig;
    const hasWaybill = scenes.includes(PrintScene.express);
    // Deliberately stops the other papers too.
    if (hasWaybill && !expressCompanyInfo)
      return alertHelper.alert(withSettingsPage('chooseCourierInPrintSettings'));
    const param = {
      scenes,
      jsonParam: { ...jsonParam, ...(hasWaybill && { providerId: expressCompanyInfo?.providerId }) },
    };
    this.printSvc?.printBill({ printType, param }, navigation);
  }

  printLogisticOrder(print: {
    pickingBillIds: readonly Id[];
    providerId: Id;
    navigation?: PrintNavigation;
  }): void {
    const { navigation, ...jsonParam } = print;
    this.printSvc?.printBill({ printType: PrintType.Loginstic_WMS, param: { jsonParam } }, navigation);
  }

  /** Prints the picked goods that stay reserved in the warehouse. */
  async printReverseBill(print: ReservedPrint): Promise<void> {
    const { pickingBillIds, waveId, onPrinted, navigation } = print;
    await this.loaded;
    const scenes = print.printScenes ?? this.chosenScenes(['boxLabel', 'eTicket']);
    if (!this.printSvc || !scenes.length) return onPrinted?.();
    this.printSvc.printBill(
      {
        printType: PrintType.PickingBillByReverse_WMS,
        param: { scenes, jsonParam: { pickingBillIds, pickingWaveId: waveId } },
        callback: onPrinted,
        onUnprinted: onPrinted,
      },
      navigation,
    );
  }

  private chosenScenes(papers: readonly Paper[]): ConfigScene[] {
    return papers.filter((paper) => this.autoPrintAfterSendConfig[paper]).map((paper) => PrintScene[paper]);
  }
}
