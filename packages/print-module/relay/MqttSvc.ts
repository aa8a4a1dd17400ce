import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import type { BrokerInfo } from '@client/contract/printRelay';
import { toError } from '@client/platform/crash-report/toError';
import type { EventSubscription } from '@client/platform/Emitter';
import { MqttDeviceEventEmitterType } from '../sdk/constants';
import { printMd } from '../sdk/printMd';
import { TavroPrintSvc } from '../sdk/TavroPrintSvc';
import { BrokerSession } from './BrokerSession';
import { MqttLogUtl } from './MqttLogUtl';
import { ServerClock } from './ServerClock';
import { readNetwork, reportStation, requestBroker } from './scheduleRequests';
import { askToRelease, TcpSvc } from './TcpSvc';
import type { RelayCallbacks, RelayProductInfo } from './types';

const DEFAULT_LOOP_SECONDS = 30;

const logError = (error: unknown) => MqttLogUtl.e(`mqtt error ${toError(error).message}`);

/** What the relay holds for one session of the user. */
interface Registration {
  productInfo: RelayProductInfo;
  callbacks: RelayCallbacks;
  startupTime: number;
  /** False after a failed registration, until the next attempt. */
  isRequested?: boolean;
  /** Present once the server has answered. */
  granted?: { connectInfo: BrokerInfo; loopTime: number };
}

/** The cloud-print relay, which makes this device the print station of its Bluetooth printers. */
export class MqttSvc {
  private static instance?: MqttSvc;

  static getInstance(): MqttSvc {
    MqttSvc.instance ??= new MqttSvc();
    return MqttSvc.instance;
  }

  private registration?: Registration;
  private isStopped = false;
  private broker?: BrokerSession;
  private reportTimer?: ReturnType<typeof setInterval>;
  private subscription?: EventSubscription;
  private readonly clock = new ServerClock();

  constructor(
    private readonly sdk = TavroPrintSvc.getInstance(),
    readonly tcpSvc = new TcpSvc(),
  ) {}

  /** Undefined until `init`, and after `endSession`. */
  get productInfo(): RelayProductInfo | undefined {
    return this.registration?.productInfo;
  }

  /**
   * Registers with the print server and connects to its broker. A later call only replaces the product information,
   * unless the registration has failed: then it tries again.
   */
  async init(productInfo: RelayProductInfo | undefined, callbacks: RelayCallbacks): Promise<void> {
    if (!productInfo) return MqttLogUtl.i('没有productInfo数据');
    if (this.registration) {
      MqttLogUtl.i('已经初始化过mqtt，更新productInfo数据');
      this.registration.productInfo = productInfo;
    } else {
      this.registration = { productInfo, callbacks, startupTime: Math.floor(Date.now() / 1000) * 1000 };
      this.isStopped = false;
      this.tcpSvc.startSocket(callbacks);
    }
    await this.register(this.registration);
  }

  /** Stops the relay and forgets the session, so that the next `init` registers anew. */
  endSession(): void {
    if (!this.isStopped) this.disconnectMqtt();
    this.registration = undefined;
  }

  disconnectMqtt(): void {
    if (!this.registration) {
      MqttLogUtl.i('产品信息为空，不断连');
      return;
    }
    MqttLogUtl.i('停止 mqtt，上报打印设备空');
    this.isStopped = true;
    void this.updateIpAddr(true);
    this.closeBroker();
    this.tcpSvc.disconnectSocket();
  }

  reConnectMqtt(): void {
    const { registration } = this;
    if (!registration) {
      MqttLogUtl.i('产品信息为空，不重连');
      return;
    }
    MqttLogUtl.i('mqtt 重连');
    this.isStopped = false;
    this.tcpSvc.reStartSocket();
    if (registration.granted) this.openBroker(registration);
    else this.register(registration).catch(logError);
  }

  /** Asks other phones, each given as "host:port?printer", to release that printer. Waits for none of them. */
  async disconnectPrinter(addresses: readonly string[]): Promise<void> {
    if (!this.registration) return MqttLogUtl.i('产品信息为空，不处理');
    MqttLogUtl.i(`断开其它打印机 ${JSON.stringify(addresses)}`);
    const network = await readNetwork();
    for (const entry of addresses) void askToRelease(entry, network?.ipAddress);
  }

  /** Reports this device's address and printers. If that fails, all printers are released. Never rejects. */
  async updateIpAddr(empty = false): Promise<void> {
    const { registration } = this;
    if (!registration) return MqttLogUtl.i('产品信息为空，不上报');
    const isCurrent = () => registration === this.registration;
    try {
      const result = await reportStation(registration.productInfo, async () =>
        empty || this.isStopped || !isCurrent() ? [] : this.connectedPrinters(),
      );
      MqttLogUtl.i(`上报成功 ${JSON.stringify(result)}`);
    } catch (error) {
      MqttLogUtl.i(`上报失败,断开所有打印机 ${toError(error).message}`);
      // Otherwise the printers are those of the next session.
      if (isCurrent()) registration.callbacks.disConnectPrinter?.({ macOrName: '' });
    }
  }

  private async register(registration: Registration): Promise<void> {
    if (registration.isRequested) return;
    registration.isRequested = true;
    try {
      const { connectInfo, loopSeconds } = (await requestBroker(registration.productInfo)).data ?? {};
      if (!connectInfo) throw new Error('The response names no broker');
      await this.clock.setUpStartTime(registration.productInfo);
      const { password: _, ...broker } = connectInfo;
      printMd('printScheduleInit', { connectInfo: broker, loopSeconds });
      registration.granted = { connectInfo, loopTime: loopSeconds || DEFAULT_LOOP_SECONDS };
      if (registration === this.registration && !this.isStopped) this.openBroker(registration);
    } catch (error) {
      registration.isRequested = false;
      throw error;
    }
  }

  private openBroker(registration: Registration): void {
    const { granted, productInfo, callbacks, startupTime } = registration;
    if (!granted) return;
    this.closeBroker();
    const broker = new BrokerSession(
      granted.connectInfo,
      productInfo.printUrl.startsWith('http:') ? 'ws' : 'wss',
      {
        callbacks,
        clock: this.clock,
        describePrinters: () => JSON.stringify([...this.sdk.communicateSvc.connectedDevices]),
        renewClock: () => void this.clock.setUpStartTime(registration.productInfo).catch(logError),
      },
    );
    this.broker = broker;
    void this.updateIpAddr();
    this.reportTimer = setInterval(() => {
      const runTime = Math.floor(Date.now() / 1000) * 1000 - startupTime;
      broker.publishMessageOne({ runTime, startupTime });
    }, granted.loopTime * 1000);
    this.subscription = DeviceEventEmitter.addListener(MqttDeviceEventEmitterType.MqttUpdateIpAddr, () => {
      MqttLogUtl.i('蓝牙状态发生变化，更新数据');
      void this.updateIpAddr();
    });
  }

  private closeBroker(): void {
    clearInterval(this.reportTimer);
    this.subscription?.remove();
    this.subscription = undefined;
    this.broker?.end();
    this.broker = undefined;
  }

  /** Also writes each MAC address into the transport's record, where the printer check finds it. */
  private async connectedPrinters() {
    const { communicateSvc } = this.sdk;
    const printers = [...communicateSvc.connectedDevices.values()];
    for (const printer of printers) printer.mac = await communicateSvc.getDeviceMac(printer.id);
    return printers;
  }
}
