import { getNetworkConfig, isProduct } from '@client/base/config/networkConfig';
import { onGlobalDataClear, singleton } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { deviceInfo } from '@client/platform/device';
import type { PrintBleSvc } from '@client/print-module/service/PrintBleSvc';
import type { PrintBleOptions, PrintBleProductInfo } from '@client/print-module/service/types';
import { holdPrintAddress } from '@/core/session/printAddresses';
import { UserStore } from '@/core/session/UserStore';

const textOf = (value: string | number | undefined) => (value === undefined ? undefined : String(value));

/** Loads the Bluetooth print service on first use, and runs it for the length of this session. */
@singleton()
export class BlePrintHost {
  /** Undefined until `load` has finished. */
  service?: PrintBleSvc;
  private loading?: Promise<PrintBleSvc>;
  private hasEnded = false;
  private releaseAddress?: () => void;

  constructor(private readonly userStore: UserStore) {
    const unsubscribe = onGlobalDataClear(() => {
      unsubscribe();
      this.hasEnded = true;
      this.releaseAddress?.();
      this.service?.endSession();
    });
  }

  /** The service with this session's options. Loading it offers the prints that failed in earlier sessions. */
  load(): Promise<PrintBleSvc> {
    this.loading ??= this.start().catch((error) => {
      this.loading = undefined;
      throw error;
    });
    return this.loading;
  }

  private async start(): Promise<PrintBleSvc> {
    const { printBleSvc } = await import('@client/print-module/service/PrintBleSvc');
    if (this.hasEnded) return printBleSvc;
    this.releaseAddress = holdPrintAddress((printUrl) => {
      const { productInfo } = printBleSvc.tavroPrintSvc;
      if (productInfo) productInfo.printUrl = printUrl;
    });
    this.service = printBleSvc;
    await printBleSvc.startSession(this.options());
    return printBleSvc;
  }

  private options(): PrintBleOptions {
    return {
      showOned2More: true,
      needQueue: true,
      needScene: true,
      keepFailedTaskOnPrintFail: true,
      isProduct: isProduct(),
      applicationName: i18n.t('g1rf1A'),
      logHandle: (text) => kwlog(text),
      productInfo: this.productInfo(),
      getProductInfo: async () => this.productInfo(),
      checkFirmwareUpgrade: async (mac, printerType) => {
        const { firmwareCheckUpgrade } = await import(
          '@client/print-module/sdk/firmware/PrinterFirmwareUpgradeSvc'
        );
        return (await firmwareCheckUpgrade({ mac, printerType })).data ?? {};
      },
    };
  }

  private productInfo(): PrintBleProductInfo {
    const { user, epid } = this.userStore;
    const { productCode } = getNetworkConfig();
    return {
      appName: productCode,
      product: productCode,
      productVersion: deviceInfo.appVersion,
      systemVersion: deviceInfo.systemVersion,
      deviceno: user?.mac,
      url: `${user?.baseURL}/api.do`,
      sessionid: user?.sessionid,
      sn: textOf(user?.sn),
      epid: textOf(epid),
      shop: textOf(user?.invid),
      opid: textOf(user?.id),
    };
  }
}
