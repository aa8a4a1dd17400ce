/*
 * Turns print data into a job, hands it to the print program and tells the user how it went.
 * `btServerPrint` is the way in: `jobOf` picks the text out of the data and, for a Bluetooth
 * program, `getBTPrintDataXml` wraps it in JSON. Failures end here as a dialog and an undefined
 * result, so a caller that loops over printers simply goes on.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { ConfigScene, ConnectType } from '@client/contract/printerConfig';
import type { PrintData, PrintParams } from '@client/contract/printing';
import type { UserStore } from '@/core/session/UserStore';
import { askToSetUp } from './askToSetUp';
import { type BTPrintSvc, NO_ADDRESS, type PrintAddress } from './BTPrintSvc';
import { hasContent, type MethodRequest, type PrintFailure, type PrintNavigation } from './printRequest';
import { systemSuffix } from './printVariant';

/** Sends print data to a print program. */
export class ProgramChannel {
  constructor(
    private readonly client: BTPrintSvc,
    private readonly userStore: UserStore,
    private readonly unwrap: (content: string) => Promise<string | undefined>,
  ) {}

  /** Tells the user of its own failure. */
  async btServerPrint(
    data: PrintData,
    { param, navigateCallBack }: MethodRequest,
    navigation?: PrintNavigation,
    address?: PrintAddress,
  ): Promise<true | undefined> {
    toast.loading();
    kwlog(`打印程序蓝牙打印 ${JSON.stringify(data)}`);
    try {
      if (hasContent(data)) await this.client.sendXML2BTPrint(await this.jobOf(data, param), address);
      // Without data, the server has sent a Bluetooth program's job itself.
      else if (param.connectTypeIds !== ConnectType.bluetoothProgram) return undefined;
      toast.success(i18n.t('printSucceeded'));
      return true;
    } catch (thrown) {
      const failure = thrown as PrintFailure;
      // A missing address can be put right in the settings, so the user is offered them instead of
      // an error message.
      if (failure.code === NO_ADDRESS) askToSetUp(i18n.t('setUpPrintProgram'), navigateCallBack, navigation);
      else alertHelper.alert(failure);
      return undefined;
    } finally {
      toast.dismissLoading();
    }
  }

  /** The job of a Bluetooth program. The order of the keys is part of its format. */
  getBTPrintDataXml(
    content: string,
    clientId: string | undefined,
    contentType: 'bill' | 'barcode',
    globalId: string | undefined,
    sceneType: ConfigScene | undefined,
  ): string {
    const { user } = this.userStore;
    // `JSON.stringify` leaves out undefined values, so a job without a proxy has no `clientId`
    // key.
    return JSON.stringify({
      tcpType: 'doPrint',
      contentType,
      content,
      clientId,
      sceneType,
      sn: user?.sn,
      shopId: user?.invid,
      userId: user?.mac,
      globalId,
      productCode: `morlundPro${systemSuffix}`,
    });
  }

  private async jobOf(
    { content, contents, val = '', globalId }: PrintData,
    param: PrintParams,
  ): Promise<string> {
    // With neither field filled, the job is in `val` and goes out as unwrapped, without the JSON
    // around it. Otherwise `contents` wins over `content`: the parts 'a' and 'b' are sent as 'ab'.
    if (!contents && !content) return (await this.unwrap(val)) ?? '';
    const text = contents?.join('') ?? content ?? '';
    if (param.connectTypeIds !== ConnectType.bluetoothProgram) return text;
    const contentType = param.scene === ConfigScene.packageSticker ? 'barcode' : 'bill';
    return this.getBTPrintDataXml(text, param.proxyId, contentType, globalId, param.scene);
  }
}
