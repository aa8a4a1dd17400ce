/*
 * Drives an RFID tunnel by polling its status string and answering with door and conveyor
 * commands. open checks once whether the tunnel is free and leaves the decision to the host;
 * startCycle begins the polling that processTunnelStatus handles. Once goods are inside and both
 * doors report closed, polling stops and timers have the host start and finish the reading. The
 * named timers hold the progress of the cycle, so cancelling them ends it.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { rfidReader } from '@client/platform/rfid-reader';
import { TUNNEL_STATUS_LENGTH, TunnelFlag } from '@client/platform/rfid-reader/types';
import { action, makeObservable, observable } from 'mobx';
import { Timers } from '@/core/rfid/Timers';

const FIRST_CHECK_MS = 500;
const WATCH_MS = 200;
const LOG_MS = 1000;
const DOORS_SETTLE_MS = 600;
const READ_MS = 5000;

export interface TunnelHost {
  isReading(): boolean;
  /** The tunnel can start; the host decides whether it does. */
  onReady(): void;
  startReading(): void;
  finishReading(): void;
  /** An alarm has ended the cycle. */
  onAlarm(): void;
}

/** A cycle of the tunnel: the doors open, conveyors carry the goods in, the doors close, and the tags are read. */
export class Tunnel {
  @observable isReady = false;

  private readonly timers = new Timers<'firstCheck' | 'watch' | 'log' | 'start' | 'read'>();
  private isLoading = false;
  private isClosed = false;

  constructor(private readonly host: TunnelHost) {
    makeObservable(this);
  }

  open(): void {
    this.isClosed = false;
    this.timers.after('firstCheck', FIRST_CHECK_MS, () =>
      rfidReader.getTunnelStatus((status) => {
        if (this.isClosed) return;
        this.setReady(status[TunnelFlag.blocked] === '0');
        if (this.isReady) this.host.onReady();
      }),
    );
  }

  startCycle(): void {
    this.timers.cancelAll();
    this.isLoading = true;
    this.timers.every('watch', WATCH_MS, () =>
      rfidReader.getTunnelStatus((status) => this.processTunnelStatus(status)),
    );
  }

  processTunnelStatus(status: string) {
    // The empty timer is a brake: while it is pending, further statuses aren't logged.
    if (!this.timers.has('log') && !this.isClosed) {
      kwlog(`status =${status}`);
      this.timers.after('log', LOG_MS, () => {});
    }
    // An answer may arrive after its poll was cancelled. Without the check for 'watch' it could
    // still move doors or conveyors.
    if (this.host.isReading() || !this.timers.has('watch') || status.length !== TUNNEL_STATUS_LENGTH) return;
    const is = (flag: TunnelFlag) => status[flag] === '1';
    const [hasGoods, isEntryOpen, isExitOpen] = [
      is(TunnelFlag.goodsInside),
      is(TunnelFlag.entryOpen),
      is(TunnelFlag.exitOpen),
    ];

    // Alarms are checked until goods are seen inside, and before any door is told to open.
    if (this.isLoading) {
      if (is(TunnelFlag.blocked)) return this.raiseAlarm(i18n.t('tunnelCannotStart'));
      if (!is(TunnelFlag.operational)) return this.raiseAlarm(i18n.t('tunnelStoppedWithAlarm'));
      this.setReady(true);
      if (!isEntryOpen) rfidReader.openEntryFrontDoor();
      if (!isExitOpen) rfidReader.openExportFrontDoor();
    }
    // The door flags come from this status, so doors that were just told to open let the conveyors
    // start at a later poll.
    if (is(TunnelFlag.conveyorsReady) && !hasGoods && isEntryOpen && isExitOpen) {
      rfidReader.startFrontTransport();
      rfidReader.startMiddleTransport();
      if (is(TunnelFlag.backConveyorFree)) rfidReader.startBackTransport();
    }
    if (!hasGoods) return;
    this.isLoading = false;
    rfidReader.closeEntryFrontDoor();
    rfidReader.closeExportFrontDoor();
    // The close commands are repeated at each poll until both doors report closed.
    if (isEntryOpen || isExitOpen) return;
    this.timers.cancel('watch');
    // Reading starts 600 ms after the doors are seen closed and finishes 5000 ms later.
    this.timers.after('start', DOORS_SETTLE_MS, () => {
      this.host.startReading();
      this.stopConveyors();
      this.timers.after('read', READ_MS, () => this.host.finishReading());
    });
  }

  /** Ends the cycle and leaves the doors as they are. */
  resetTunel(): void {
    this.timers.cancelAll();
    this.isLoading = false;
    this.stopConveyors();
  }

  /** Ends the cycle so that the goods can be taken out. */
  release(): void {
    rfidReader.openEntryFrontDoor();
    rfidReader.openExportFrontDoor();
    this.resetTunel();
  }

  close(): void {
    this.isClosed = true;
    this.release();
  }

  /**
   * The cycle ends before the host hears of the alarm, so no later poll can raise it twice.
   */
  private raiseAlarm(message: string) {
    this.resetTunel();
    this.setReady(false);
    this.host.onAlarm();
    alertHelper.alert(message);
  }

  private stopConveyors() {
    rfidReader.stopFrontTransport();
    rfidReader.stopMiddleTransport();
    rfidReader.stopBackTransport();
  }

  @action private setReady(isReady: boolean) {
    this.isReady = isReady;
  }
}
