/*
 * Turns fetched print data into jobs for the Bluetooth service and tells the user how they went.
 * `blePrint` is the entry: it picks the form of the data, passes it as bills or as printer
 * commands to a common queue, and waits for the service's first report. A failed report is thrown
 * as it is and comes back to `blePrint`, where its code decides between offering the settings and
 * showing a message. The `_print` methods reject instead of telling the user, so their direct
 * callers must handle failures.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { ConfigScene } from '@client/contract/printerConfig';
import type { PrintOptions, PrintOutcome } from '@client/print-module/service/types';
import { askToSetUp } from './askToSetUp';
import type { BlePrintHost } from './BlePrintHost';
import { hasContent, type MethodRequest, type PrinterData, type PrintFailure } from './printRequest';
import { joinedGlobalIds, type PrintVariant } from './printVariant';

/**
 * Offered with a standard question, so the failure needs no message.
 */
const NO_PRINTER = -1;
/** The failure's message asks to open the printer settings. */
const NEEDS_SETTINGS = -2;
/** The failure's message is only to be acknowledged. */
const NOTICE = -29;

type BillIds = { globalId?: string; printerId?: PrinterData['printerId'] };

/** The server writes line breaks of printer commands as escape sequences, with any number of backslashes. */
export const withLineBreaks = (commands: string): string =>
  commands
    .replace(/\\+r\\+n/g, '\r\n')
    .replace(/\\+r/g, '\r')
    .replace(/\\n\s*/g, '\n');

/** Offers the printer settings for the failures that they can mend. Returns false for any other. */
export function offerSettingsFor({ code, message }: PrintFailure, beforeOpening?: () => void): boolean {
  if (code === NO_PRINTER) askToSetUp(i18n.t('connectPrinterNow'), beforeOpening);
  else if (code === NEEDS_SETTINGS && message) askToSetUp(message, beforeOpening);
  // The result depends on the code alone: a failure that needs settings but has no message counts
  // as handled, though nothing is shown.
  return code === NO_PRINTER || code === NEEDS_SETTINGS;
}

/** Hands print data to the Bluetooth print service. */
export class BluetoothChannel {
  constructor(
    private readonly host: BlePrintHost,
    private readonly variant: PrintVariant,
    private readonly unwrap: (content: string) => Promise<string | undefined>,
    /** See `PrintOptions`. */
    private readonly isForEachPrinter = false,
  ) {}

  /** Tells the user of its own failure. `reqTime` is how long the fetch took, for the print reports. */
  async blePrint(
    data: PrinterData,
    { param, navigateCallBack }: MethodRequest,
    reqTime = 0,
  ): Promise<true | undefined> {
    toast.loading(`${i18n.t('sendingData')}...`);
    // Without `contents` the second test yields undefined and printing goes on. A list of blanks
    // such as ['', ''] yields false and ends here, with the same undefined result as a failure.
    try {
      // The server has sent it to the colleague's device that holds the printer.
      if (!hasContent(data) || data.contents?.some(Boolean) === false) {
        toast.success(i18n.t('sentToPrinter'));
        return undefined;
      }
      // Set before the job is handed over, so that its reports carry this fetch time.
      (await this.host.load()).reqTime = reqTime;
      // The await matters: without it a rejection would pass by the catch below, and the loading
      // toast would go before the job is done.
      return await this.print(data, param.scene ?? ConfigScene.ticket);
    } catch (thrown) {
      const failure = thrown as PrintFailure;
      if (offerSettingsFor(failure, navigateCallBack)) return undefined;
      // A notice without a message is dropped silently.
      if (failure.code !== NOTICE) alertHelper.alert(failure);
      else if (failure.message) alertHelper.alertConfirm(failure);
      return undefined;
    } finally {
      toast.dismissLoading();
    }
  }

  _printBill(content: string, ids: BillIds): Promise<true> {
    kwlog('开始打印：_printBill');
    kwlog(`打印小票-globalId-${JSON.stringify(ids)}`);
    // An empty text stays an empty text, which the queue skips. Wrapped as [''] it would have
    // length 1 and be sent.
    return this.queue('printBills', content && [content], this.billOptions(ids));
  }

  _printBills(contents: readonly string[], ids: BillIds): Promise<true> {
    kwlog(`开始批量打印数据 ${JSON.stringify(contents)}`);
    return this.queue('printBills', contents, this.billOptions(ids));
  }

  _printCommand(
    content: string | readonly string[],
    scene = ConfigScene.barcode,
    globalIds?: string,
    printerId?: PrinterData['printerId'],
  ): Promise<true> {
    kwlog(`打印条码 ${JSON.stringify(content)}`);
    kwlog(`打印条码- ${scene}-globalId-${JSON.stringify(globalIds)}`);
    return this.queue('printCommand', content, { sceneId: String(scene), globalIds, printerId });
  }

  private async print(data: PrinterData, scene: ConfigScene): Promise<true> {
    const { content = '', contents, val, printerId } = data;
    // Only some variants use the data's own id. The others rely on the joined ids alone.
    const ownId = this.variant.takesGlobalId ? data.globalId : undefined;
    // The forms are tried in the order `contents`, `val`, `content`, and the first one present is
    // used.
    if (contents) {
      const documents = contents.filter(Boolean);
      // For several documents the joined ids come before the own id. For a single bill at the end
      // of this method it is the other way round.
      const globalId = joinedGlobalIds(data) ?? ownId;
      kwlog(`蓝牙打印 ${JSON.stringify(documents)}`);
      return scene === ConfigScene.packageSticker
        ? this._printCommand(contents, scene, globalId, printerId)
        : this._printBills(documents, { globalId, printerId });
    }
    if (val) {
      // The line breaks are restored after unwrapping, because the escape sequences are inside the
      // wrapped text.
      const commands = withLineBreaks((await this.unwrap(val)) ?? '');
      return this._printCommand(commands, scene, data.globalId, printerId);
    }

    kwlog(`蓝牙打印 ${JSON.stringify(content)}`);
    // Stickers and location barcodes are printer commands, and every other scene is printed as a
    // bill.
    return scene === ConfigScene.packageSticker || scene === ConfigScene.locationBarcode
      ? this._printCommand(content, scene, data.globalId, printerId)
      : this._printBill(content, { globalId: ownId ?? joinedGlobalIds(data), printerId });
  }

  private billOptions({ globalId, printerId }: BillIds): PrintOptions {
    return { sceneId: String(ConfigScene.ticket), globalIds: globalId, printerId };
  }

  /** Settles on the service's first report, and rejects with a failed one. */
  private async queue(
    kind: 'printBills' | 'printCommand',
    contents: string | readonly string[],
    options: PrintOptions,
  ): Promise<true> {
    // With nothing to print the service is not even loaded, and the job counts as done.
    if (contents.length) {
      const service = await this.host.load();
      // A promise settles once, so reports after the first have no effect here.
      const outcome = await new Promise<PrintOutcome>(
        (report) =>
          void service[kind](contents, report, { ...options, isForEachPrinter: this.isForEachPrinter }),
      );
      const [printed, failed] =
        kind === 'printBills' ? ['打印完成', '打印失败'] : ['打印条码成功', '打印条码失败'];
      kwlog(`${outcome.code === 0 ? printed : failed} ${JSON.stringify(outcome)}`);
      // Thrown unchanged, because `blePrint` reads the code and message from it.
      if (outcome.code !== 0) throw outcome;
    }
    toast.success(i18n.t('printSucceeded'));
    return true;
  }
}
