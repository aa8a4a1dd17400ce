/*
 * Ties a print service that is shared by all sessions to the session that is running. `load`
 * imports the service, connects it to the session's print address and printer list, and starts it
 * with options that call back into the session's stores. Whatever is set up on the way is
 * collected and undone when the global data is cleared. A connection model chosen before loading
 * is kept and applied afterwards.
 */
import { getNetworkConfig, isProduct } from '@client/base/config/networkConfig';
import { onGlobalDataClear, singleton } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { ConfigScene, ConnectType, type PrinterConfig } from '@client/contract/printerConfig';
import { deviceInfo } from '@client/platform/device';
import type { PrintBleSvc } from '@client/print-module/service/PrintBleSvc';
import type { PrintBleOptions, PrintBleProductInfo } from '@client/print-module/service/types';
import { autorun, when } from 'mobx';
import { holdPrintAddress } from '@/core/session/printAddresses';
import { UserStore } from '@/core/session/UserStore';
import { PrintApi } from './PrintApi';
import { PrinterConfigs } from './PrinterConfigs';

/**
 * Keeps undefined as it is, since `String` would turn it into the text "undefined".
 */
const textOf = (value: string | number | undefined) => (value === undefined ? undefined : String(value));

/** The service's task list also follows the batches of package stickers. */
const needsService = ({ connectTypeId, scene }: PrinterConfig) =>
  connectTypeId === ConnectType.bluetooth || scene === ConfigScene.packageSticker;

/** Loads the Bluetooth print service on first use, and runs it for the length of this session. */
@singleton()
export class BlePrintHost {
  /** Undefined until `load` has finished. */
  service?: PrintBleSvc;
  /**
   * Shared by all callers of `load`, so that the session is started once.
   */
  private loading?: Promise<PrintBleSvc>;
  /**
   * Lets a load that is still importing notice that its session is over.
   */
  private hasEnded = false;
  /**
   * Undefined means that no choice was made, and the service's own model is left alone.
   */
  private isOneToMany?: boolean;
  private readonly disposers: (() => void)[] = [];

  constructor(
    private readonly userStore: UserStore,
    private readonly printApi: PrintApi,
    private readonly configs: PrinterConfigs,
  ) {
    const unsubscribe = onGlobalDataClear(() => {
      // One host serves one session, so it listens for a single clearing only.
      unsubscribe();
      this.hasEnded = true;
      for (const dispose of this.disposers) dispose();
      this.service?.endSession();
    });
  }

  /** The service with this session's options. Loading it offers the prints that failed in earlier sessions. */
  load(): Promise<PrintBleSvc> {
    // A failed start is forgotten before the error is passed on, so the next call tries again.
    this.loading ??= this.start().catch((error) => {
      this.loading = undefined;
      throw error;
    });
    return this.loading;
  }

  /** Loads the service as soon as this device has a printer that needs it. */
  loadWhenNeeded(): void {
    // Nobody awaits this load, so its failure is logged here instead of becoming an unhandled
    // rejection.
    const load = () => void this.load().catch((error) => kwlog(`BlePrintHost ${error}`));
    // `when` fires once and then disposes itself. A list that has not arrived counts as having no
    // such printer.
    this.disposers.push(when(() => this.configs.list?.some(needsService) ?? false, load));
  }

  /** Takes effect now, or when the service is loaded. */
  setConnectModel(isOneToMany: boolean): void {
    this.isOneToMany = isOneToMany;
    this.applyConnectModel();
  }

  private applyConnectModel(): void {
    const { service, isOneToMany } = this;
    if (!service || isOneToMany === undefined) return;
    // A printer type that needs one-to-many overrides a choice of one-to-one.
    service
      .setBleOne2MoreModel(isOneToMany || service.needsOneToMany)
      .catch((error) => kwlog(`setBleOne2MoreModel ${error}`));
  }

  private async start(): Promise<PrintBleSvc> {
    const { printBleSvc } = await import('@client/print-module/service/PrintBleSvc');
    // The session may end during the import. Its disposers have run by then, so anything
    // subscribed now would stay and feed an old session's data to the service.
    if (this.hasEnded) return printBleSvc;
    const releaseAddress = holdPrintAddress((printUrl) => {
      const { productInfo } = printBleSvc.tavroPrintSvc;
      if (productInfo) productInfo.printUrl = printUrl;
    });
    // Runs at once and again on each change of the list, so the printers are in place before the
    // session starts.
    const stopFollowing = autorun(() => {
      printBleSvc.printerList = this.configs.list ?? [];
    });
    // Registered before the next await, so that a session ending during the start still releases
    // both.
    this.disposers.push(releaseAddress, stopFollowing);
    // Set before the start has finished, so that the end of the session reaches the service even
    // then.
    this.service = printBleSvc;
    await printBleSvc.startSession(this.options());
    // Catches up on a choice that was made while there was no service.
    this.applyConnectModel();
    return printBleSvc;
  }

  private options(): PrintBleOptions {
    const { userStore } = this;
    return {
      showOned2More: true,
      needQueue: true,
      needScene: true,
      keepFailedTaskOnPrintFail: true,
      isProduct: isProduct(),
      // The user's data may load after the service has started.
      get cluster() {
        return userStore.user?.cluster;
      },
      applicationName: i18n.t('shopApp'),
      logHandle: (text) => kwlog(text),
      productInfo: this.productInfo(),
      // Built anew on each call, unlike the snapshot above, so user data that loaded later is
      // included.
      getProductInfo: async () => this.productInfo(),
      queryPrintState: (taskIds) => this.printApi.getTaskStatus({ jsonParam: { taskIds } }),
      doPrintData: this.printApi.fetchBatchWrappingTape,
      savePrinterMac: ({ jsonParam }) => this.configs.save(jsonParam),
      deletePrinterConfig: async ({ id }) => {
        if (id !== undefined) await this.configs.remove(id);
      },
      // An unset proxy id is sent as undefined, and a set one as a number.
      onPrinterTest: ({ proxyId, ...test }) =>
        this.printApi.printTestData({ ...test, proxyId: isIdSet(proxyId) ? Number(proxyId) : undefined }),
      getCloundBoxType: this.printApi.fetchClouldBoxType,
      checkFirmwareUpgrade: async (mac, printerType) => {
        // Imported only when a check is asked for, which keeps the firmware code out of the
        // service's own loading.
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
