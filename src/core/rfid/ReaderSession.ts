import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { rfidReader } from '@client/platform/rfid-reader';
import type { RFIDEvent } from '@client/platform/rfid-reader/types';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { action, makeObservable, observable } from 'mobx';
import { UserStore } from '../session/UserStore';
import { loadPower, powerLevels, storePower } from './readerPower';
import { ScanStateType } from './ScanStateType';
import { Timers } from './Timers';

const TICK_MS = 1000;
/** Measured from the start of a pass, also while new tags arrive. */
const PASS_LIMIT_MS = 30_000;
const POWER_APPLIED_MS = 1500;
const STORED_POWER_MS = 2000;

export interface ReaderHandlers {
  /** The time that the reader is given to open before it is listened to. */
  listenAfterMs: number;
  onTags(epcs: readonly string[]): void;
  onState(type: string, event: RFIDEvent): void;
  /** Called every second of a pass, and a second after the last new tag. */
  onTick?(): void;
}

let owner: ReaderSession | undefined;

/** One page's use of the reader: its events, the pass timer and the power. Only one session is open at a time. */
export class ReaderSession {
  @observable isTimedOut = false;
  /** Off while tags are coming in, so that a pass is not ended by accident. */
  @observable areControlsEnabled = true;
  @observable power?: number = undefined;

  private readonly userStore = container.resolve(UserStore);
  private readonly timers = new Timers<'listen' | 'pass' | 'controls' | 'storedPower' | 'powerToast'>();
  private subscription?: { remove(): void };

  constructor(private readonly handlers: ReaderHandlers) {
    makeObservable(this);
  }

  /** Empty until the personal settings have loaded, which can be after a page has opened. */
  get type(): string {
    return this.userStore.getRFIDType();
  }
  get isTunnel(): boolean {
    return this.type.includes('ttySMT');
  }
  get hasPower(): boolean {
    return this.type === 'ybx' || this.type === 'bf';
  }

  /** Why nothing can be read, for the user. */
  get obstacle(): string | undefined {
    if (!rfidReader.isAvailable) return i18n.t('_rfid.unavailable');
    if (this.type) return undefined;
    return i18n.t('selectRfidReaderFirst', { page: i18n.t('_personalSetting.title') });
  }

  get isOpen(): boolean {
    return owner === this;
  }

  open(): void {
    if (this.isOpen || this.obstacle) return;
    owner?.close();
    owner = this;
    rfidReader.initRFID(this.type);
    this.timers.after('listen', this.handlers.listenAfterMs, () => this.listen());
  }

  /** Releases the reader and cancels every delayed call to it. */
  close(): void {
    if (!this.isOpen) return;
    owner = undefined;
    if (this.timers.has('powerToast')) toast.dismissLoading();
    this.timers.cancelAll();
    this.subscription?.remove();
    this.subscription = undefined;
    rfidReader.removeRFIDEmit();
    rfidReader.clearRFIDData();
    rfidReader.stopRFIDScan();
    rfidReader.closeRFID();
  }

  // Reading

  start() {
    this.open();
    if (!this.isOpen) return toast.show(this.obstacle);
    // A start before the listening delay is over must not miss its events.
    this.listen();
    rfidReader.startRFIDScan();
  }

  stop(pause?: boolean): void {
    if (this.isOpen) rfidReader.stopRFIDScan(pause);
  }

  /** Lets the reader report these tags again; without a list, all tags. */
  forget(epcs?: readonly string[]): void {
    if (!this.isOpen) return;
    if (!epcs) rfidReader.clearRFIDData();
    else if (epcs.length) rfidReader.clearRFIDDataByEpcIds(epcs.join(','));
  }

  /** Call it for the tags that count. */
  @action acknowledge(tagCount: number): void {
    if (!tagCount) return;
    for (let beep = 0; beep < tagCount; beep += 1) rfidReader.playVoice();
    this.isTimedOut = false;
    this.areControlsEnabled = false;
    this.timers.after('controls', TICK_MS, () => this.tick());
  }

  @action clearTimeout(): void {
    this.isTimedOut = false;
  }

  private listen() {
    this.subscription ??= rfidReader.addRFIDEmit((event) => this.handle(event));
  }

  @action private handle(event: RFIDEvent) {
    const { listEPCId, type, log, toast: message } = event;
    if (listEPCId?.length) this.handlers.onTags(listEPCId);
    if (type) {
      kwlog(`data = ${JSON.stringify({ ...event, listEPCId: undefined })}`);
      if (type === ScanStateType.scan) this.startErrorTimer();
      if (type === ScanStateType.stop) this.timers.cancel('pass');
      this.handlers.onState(type, event);
    }
    for (const text of [log, message]) if (text) kwlog(`RFID->${text}`);
    if (message && type !== ScanStateType.stop) toast.show(message, 2);
  }

  private startErrorTimer() {
    const start = Date.now();
    this.isTimedOut = false;
    this.timers.every('pass', TICK_MS, () => this.tick(Date.now() - start >= PASS_LIMIT_MS));
  }

  @action private tick(isOverLimit = false) {
    this.areControlsEnabled = true;
    if (isOverLimit) {
      this.timers.cancel('pass');
      this.isTimedOut = true;
    }
    this.handlers.onTick?.();
  }

  // Power

  /** Shows the stored power, or else the reader's. "apply" also sends a stored power to the reader. */
  async initRFIDPower(stored: 'ignore' | 'show' | 'apply'): Promise<void> {
    const power = stored === 'ignore' ? undefined : await loadPower();
    if (!this.isOpen || !this.hasPower || this.power !== undefined) return;
    if (typeof power !== 'number') {
      return rfidReader.getPower((present) => {
        kwlog(`get power${present}`);
        this.showPower(present);
      });
    }
    this.showPower(power);
    if (stored === 'apply')
      this.timers.after('storedPower', STORED_POWER_MS, () => rfidReader.setPower(power));
  }

  get powerTitle(): string {
    return this.power === undefined ? i18n.t('power') : punctuate`${i18n.t('power')}（${this.power}）`;
  }

  choosePower(): void {
    const options = powerLevels(this.userStore.horizontalMode);
    actionSheet.showActionSheetWithOptions(
      { title: i18n.t('readerPower'), options, cancelText: i18n.t('cancel') },
      (index) => options[index] && this.setRFIDPower(Number(options[index])),
    );
  }

  setRFIDPower(power: number): void {
    if (!this.isOpen) return;
    toast.loading();
    this.timers.cancel('storedPower');
    void storePower(power);
    rfidReader.setPower(power);
    this.showPower(power);
    this.timers.after('powerToast', POWER_APPLIED_MS, () => toast.success(i18n.t('readerPowerChanged')));
  }

  @action private showPower(power: number) {
    this.power = power;
  }
}
