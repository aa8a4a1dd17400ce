/*
 * Works out what a scanned code stands for and opens the matching page, one code at a time.
 * Camera, hardware and photo codes all run inside `whileDisarmed`, which clears `active`, shows a
 * thrown error as an alert and then arms the scanner again. `dispatch` tries partner codes first,
 * then device and package-check codes, and only then lets the symbology decide. Pages open through
 * `leave`, which gives up `page` and closes the scanner, so steps look at `page` again after a
 * request.
 */
import { injectable } from '@client/base/container/storeContainer';
import { type AlertMessage, alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { isIdSet } from '@client/base/util/isIdSet';
import { permissionMap } from '@client/contract/permissions';
import { OWN_STICKERS, QR_CODE_RECOGNISED } from '@client/contract/scan';
import type { DeviceVerifyData } from '@client/contract/userData';
import { toError } from '@client/platform/crash-report/toError';
import { openBindScreen } from '@client/touch-stickers/contract/openBindScreen';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { stringUtil } from '@client/vek-component/util/stringUtil';
import { action, makeObservable, observable } from 'mobx';
import { resolveSelvoScanAction } from '@/billing/selvoUtils';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { GoodsUnicodeApi } from '@/core/scan/GoodsUnicodeApi';
import { ScanApi } from '@/core/scan/ScanApi';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { DEVICE_AUTH_PREFIX } from '@/pages/login-flow/device-auth/deviceAuthCode';
import { parcelDetailLink } from '@/pages/logistics/parcels/parcelDetailLink';
import { BarCode, checkBarCodeType } from '../checkBarCodeType';
import { readCodeFromPhoto } from '../readCodeFromPhoto';
import { STICKER_LINK, stickerLink } from '../touch-stickers/stickerLink';
import { stickerServices } from '../touch-stickers/stickerServices';
import { TouchStickersConfig } from '../touch-stickers/TouchStickersConfig';

export interface MixScanParams {
  /** Takes only partner codes, and returns the first one. */
  onSelvoRescan?(code: string): void;
  /** Receives the kind of a package-check link and its delivery bill, whose page opens otherwise. */
  onScanResult?(kind: string, bill: Awaited<ReturnType<SaleFlowApi['fetchSaleDeliverBillForm']>>): void;
}

interface MixScanPage {
  params?: MixScanParams;
  close(): void;
}

const LONGEST_CODE_SHOWN = 120;

const unrecognised = (code: string) =>
  new Error(punctuate`${i18n.t('codeNotRecognized')}：${stringUtil.lenLimit(code, LONGEST_CODE_SHOWN)}`);

/**
 * Awaiting this keeps the scanner disarmed for as long as the message is open.
 */
const alertUntilDismissed = (message: AlertMessage) =>
  new Promise<void>((resolve) => alertHelper.alert(message, resolve));

/** Decides what a code is and opens its page. A step reports a failure by throwing. */
@injectable()
export class MixScanStore {
  /** False while a code is being handled, which includes its alert. */
  @observable active = true;
  /** Absent once the page has closed, so that a late response opens nothing. */
  private page?: MixScanPage;

  constructor(
    private readonly bizParamsStore: BizParamsStore,
    private readonly permissionSvc: PermissionSvc,
    private readonly unicodeApi: GoodsUnicodeApi,
    private readonly scanApi: ScanApi,
    private readonly saleApi: SaleFlowApi,
    private readonly scanDataSvc: ScanDataSvc,
  ) {
    makeObservable(this);
  }

  setPage(page: MixScanPage | undefined): void {
    this.page = page;
  }

  takeCode(code: string, isQr: boolean): Promise<void> {
    return this.whileDisarmed(() => this.dispatch(code, isQr));
  }

  onPhotoClick(): Promise<void> {
    return this.whileDisarmed(async () => {
      const code = await readCodeFromPhoto();
      // The photo reader reports no symbology, so its text is handled as a QR code. A cancelled
      // choice gives no code and only arms the scanner again.
      if (code) await this.dispatch(code, true);
    });
  }

  private async whileDisarmed(work: () => Promise<void>): Promise<void> {
    // A code that arrives while another one is being handled is dropped, not queued.
    if (!this.active || !this.page) return;
    this.setActive(false);
    try {
      await work();
    } catch (error) {
      // With the page closed, the error is neither played nor shown. `finally` still runs after
      // this return.
      if (!this.page) return;
      scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
      await alertUntilDismissed(toError(error));
    } finally {
      this.setActive(true);
    }
  }

  /**
   * An action of its own, because the call in `finally` comes after an `await`, where no
   * surrounding action is in effect any more.
   */
  @action private setActive(active: boolean) {
    this.active = active;
  }

  private async dispatch(code: string, isQr: boolean): Promise<void> {
    if (this.checkSpecialCode(code) || (await this.handleAuthDeviceQrCode(code))) return;
    await (isQr ? this.onGetQrcode(code) : this.onGetBarCode(code));
  }

  /** Handles a partner code, and every code while the opener waits for one. */
  private checkSpecialCode(code: string): boolean {
    const onSelvoRescan = this.page?.params?.onSelvoRescan;
    const next = resolveSelvoScanAction(code, this.bizParamsStore.value('selvo_code_enable'));
    // For an opener that waits for a partner code, any other code is refused here and counts as
    // handled, so the scanner stays open for the next try. Without such an opener the code moves
    // on to the other checks.
    if (next === 'unrecognized' && !onSelvoRescan) return false;
    if (next === 'unrecognized') this.refuse(i18n.t('selvoErrorUnrecognized'));
    else if (next === 'disabledPrompt') this.refuse(i18n.t('selvoErrorDisabled'));
    else if (onSelvoRescan) this.leave(() => onSelvoRescan(code));
    else {
      kwlog(`Selvo码:${code}`);
      this.open('SelvoMatch', { code });
    }
    return true;
  }

  /** Handles a device that asks to be authorised, and a package-check link. */
  private async handleAuthDeviceQrCode(code: string): Promise<boolean> {
    // While the parameter is off, a code with this prefix goes on to the checks below like any
    // other.
    if (code.startsWith(DEVICE_AUTH_PREFIX) && this.bizParamsStore.isOn('sc_enable_device_login')) {
      this.open('AuthDevicePage', { device: parseDevice(code) });
      return true;
    }
    // The result has no query string, so a link of the form `packCheckCode?bId=7` equals
    // `packCheckCode`, and the bill's id 7 is read from the full text. A link without `bId` is
    // left to the symbology branch.
    const kind = checkBarCodeType(code);
    const { bId } = stringUtil.getDictFormURL(code);
    if (kind !== BarCode.packCheckCode || !bId) return false;
    if (this.page?.params?.onScanResult) {
      const bill = await this.saleApi.fetchSaleDeliverBillForm({ pk: bId, pagesize: 0 });
      // The page is read again because it may have closed during the request. This path does not
      // close the scanner; that is left to the opener.
      this.page?.params?.onScanResult?.(kind, bill);
    } else if (this.permissionSvc.hasPermission(permissionMap.sale.detail.id)) await this.openParcel(bId);
    else this.refuse(i18n.t('noPermission'));
    return true;
  }

  private async openParcel(bId: string): Promise<void> {
    // The scanned id stands in when the response has no `pk`.
    const { pk = bId } = await this.saleApi.fetchSaleDeliverBillForm({ pk: bId, pagesize: 0 });
    const { screen, payLoad } = parcelDetailLink({ id: pk, isAutoOpenPackActionsheet: true });
    this.open(screen, payLoad);
  }

  private async onGetQrcode(code: string): Promise<void> {
    const url = decodeLink(code);
    // The sticker's code is read from the scanned text, so that it is decoded only once.
    const { code: sticker = '' } = stringUtil.getDictFormURL(code.includes(STICKER_LINK) ? code : url);
    // A sticker link is checked first. Of the other texts, those with `sn=` open the stock-in
    // page, given the permission, and the rest are sent to the server to be recognised.
    if (url.includes(STICKER_LINK)) await this.loadTouchSticker(sticker);
    else if (!url.includes('sn=')) await this.loadScanDataByServer(url);
    else if (this.permissionSvc.hasPermission(permissionMap.purchase.scanInStorage.id)) {
      this.open('ScanInStorage', { url });
    } else this.refuse(i18n.t('noPermissionToStockInByScan'));
  }

  private async loadScanDataByServer(qrCode: string): Promise<void> {
    const { code, msg } = await this.scanApi.fetchDataByQRCode({ qrCode });
    // Compared as text, so it does not matter whether the code arrives as a number or a string.
    if (String(code) !== QR_CODE_RECOGNISED) throw unrecognised(qrCode);
    if (msg && this.page) await alertUntilDismissed(msg);
  }

  private async loadTouchSticker(code: string): Promise<void> {
    const { data } = await this.scanApi.fetchTouchStickerDetail({ code });
    // A response without data ends here as well, so `data` is present below.
    if (data?.ownerType !== OWN_STICKERS) throw unrecognised(code);
    // Encoded again, as in the scanned link.
    if (Number(data.flag) === 1) return this.open('WebView', { url: stickerLink(encodeURIComponent(code)) });
    // Any flag other than 1 leads to the bind screen, which opens after the scanner has closed.
    this.leave(() => openBindScreen(code, new TouchStickersConfig(), masterNavigator, stickerServices));
  }

  private async onGetBarCode(code: string): Promise<void> {
    if (this.bizParamsStore.isEnableUinCode()) {
      // A failed request is logged, not thrown. Without a piece the code goes on as an ordinary
      // barcode.
      const { value: piece } = await runWithLoading(() => this.unicodeApi.fetchGoodsByUnicode(code), {
        failure: (error) => kwlog(`fetchGoodsByUnicode error: ${error}`),
      });
      // A piece with a style opens its page. A piece without one is rejected on the next line, and
      // is not tried as a barcode.
      if (isIdSet(piece?.styleId)) return this.open('UnicodeDetail', { ...piece, unicode: code });
      if (piece) throw unrecognised(code);
    }
    if (!this.permissionSvc.hasPermission(permissionMap.goodsManage.detail.id))
      return this.refuse(i18n.t('noPermissionToViewGoods'));
    const id = await this.scanDataSvc.styleOfBarcode(code);
    if (!id) throw unrecognised(code);
    this.open('GoodsDetails', { id });
  }

  /**
   * Unlike a thrown error, a refusal waits for no confirmation, so the scanner is armed again as
   * soon as the step returns.
   */
  private refuse(message: string): void {
    scanSound.playSound(scanSound.ADD_MAT_INTERRUPT_FILE);
    toast.show(message);
  }

  /** The scanner covers the main stack, so it has to close for the page to be seen. */
  private open<Name extends RouteName>(name: Name, params: RouteParams<Name>): void {
    this.leave(() => masterNavigator.push(name, params));
  }

  /**
   * Clearing `page` first makes a second call do nothing. The scanner closes before `then` runs,
   * because going back after a push could remove the new page instead.
   */
  private leave(then: () => void): void {
    const { page } = this;
    if (!page) return;
    this.page = undefined;
    scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
    page.close();
    then();
  }
}

function parseDevice(code: string): DeviceVerifyData {
  try {
    const device = JSON.parse(code.slice(DEVICE_AUTH_PREFIX.length));
    // Valid JSON such as `5` or `null` is not a device. The error is caught just below, so it ends
    // like broken JSON.
    if (typeof device !== 'object' || device === null) throw new TypeError('not a record');
    return device;
  } catch {
    kwlog(`解析设备授权二维码失败:${code}`);
    throw unrecognised(code);
  }
}

function decodeLink(code: string): string {
  try {
    // Throws on a malformed escape: a text such as "100%" is reported as unrecognised.
    return decodeURIComponent(code);
  } catch {
    throw unrecognised(code);
  }
}
