/*
 * Imitates an RFID reader and its tunnel with timers. Once tags are placed, the reader opened and
 * a scan started, each round reports tags that were not reported before. Replies, state events and
 * conveyor travel go through `later`, which ignores them while the reader is closed, so `initRFID`
 * must come first. Closing cancels whatever is still queued. Doors and conveyors change the shared
 * `tunnel` flags, which `getTunnelStatus` turns into a string.
 */
import { Listeners } from '../Listeners';
import { type RFIDEvent, type RFIDReader, TUNNEL_STATUS_LENGTH, TunnelFlag } from './types';

const OPENING_MS = 800;
const ROUND_MS = 50;
/** 200 tags a second. */
const TAGS_PER_ROUND = 10;
const TRAVEL_MS = 300;
const DEFAULT_POWER = 26;

/**
 * Returns a new object each time, because doors and conveyors change it in place; a shared
 * constant would carry that state past a reset.
 */
const idleTunnel = () => ({
  goodsInside: false,
  backConveyorFree: true,
  entryOpen: false,
  conveyorsReady: true,
  blocked: false,
  operational: true,
  exitOpen: false,
});

type Conveyor = 'front' | 'middle' | 'back';

/** A reader with the tags in its range. Like a device, it answers asynchronously and only while it is open. */
class RFIDReaderSimulator implements RFIDReader {
  readonly isAvailable = true;
  /** The type that it was opened with; undefined while it is closed. */
  type?: string;
  power = DEFAULT_POWER;
  beeps = 0;
  tunnel: Record<keyof typeof TunnelFlag, boolean> = idleTunnel();
  readonly conveyors = new Set<Conveyor>();

  private inRange: readonly string[] = [];
  /**
   * Outlives stopping and closing, so a reopened reader does not repeat a tag until it is cleared.
   */
  private readonly reported = new Set<string>();
  private readonly listeners = new Listeners<RFIDEvent>();
  private readonly pending = new Set<ReturnType<typeof setTimeout>>();
  private rounds?: ReturnType<typeof setInterval>;

  get isReading(): boolean {
    return this.rounds !== undefined;
  }

  reset(): void {
    // Must come before the state is restored: a conveyor timer left running could put goods into
    // the new tunnel.
    this.closeRFID();
    this.listeners.clear();
    this.reported.clear();
    this.conveyors.clear();
    Object.assign(this, { inRange: [], power: DEFAULT_POWER, beeps: 0, tunnel: idleTunnel() });
  }

  /** Replaces the tags in range. */
  place(epcs: readonly string[]): void {
    this.inRange = epcs;
  }

  /** Sends any event, such as a key press or a failure. */
  emit(event: RFIDEvent): void {
    this.later(0, () => this.listeners.emit(event));
  }

  initRFID(type: string) {
    // Set before `later` is called, which does nothing while the type is undefined.
    this.type = type;
    this.later(OPENING_MS, () => this.listeners.emit({ type: 'initScan', val: '1' }));
  }

  closeRFID() {
    this.type = undefined;
    this.stopRounds();
    for (const timer of this.pending) clearTimeout(timer);
    this.pending.clear();
  }

  addRFIDEmit(listener: (event: RFIDEvent) => void) {
    return { remove: this.listeners.add(listener) };
  }

  removeRFIDEmit() {
    this.listeners.clear();
  }

  startRFIDScan() {
    if (this.type === undefined) return;
    // A second start keeps the running interval but still sends another `scan` event.
    this.rounds ??= setInterval(() => this.readRound(), ROUND_MS);
    this.emit({ type: 'scan' });
  }

  stopRFIDScan(pause = false) {
    this.stopRounds();
    this.emit({ type: pause ? 'pause' : 'stop' });
  }

  playVoice() {
    this.beeps += 1;
  }

  clearRFIDData() {
    this.reported.clear();
  }

  clearRFIDDataByEpcIds(ids: string) {
    // Ids must match exactly; a space after a comma would leave that tag marked as reported.
    for (const epc of ids.split(',')) this.reported.delete(epc);
  }

  getPower(callback: (power: number) => void) {
    // The power is read when the timer fires, so a `setPower` right after this call shows in the
    // answer. The tunnel status, by contrast, is fixed at the time of the call.
    this.later(0, () => callback(this.power));
  }

  setPower(power: number) {
    this.power = power;
  }

  getTunnelStatus(callback: (status: string) => void) {
    // A numeric enum also maps positions back to names: 4 gives `entryOpen`. Positions without a
    // name give "0", so an idle tunnel, with 2, 5 and 13 set, reads `0010010000000100`.
    const flags = Array.from({ length: TUNNEL_STATUS_LENGTH }, (_, position) =>
      this.tunnel[TunnelFlag[position] as keyof typeof TunnelFlag] ? '1' : '0',
    );
    this.later(0, () => callback(flags.join('')));
  }

  openEntryFrontDoor = () => this.moveDoor('entryOpen', true);
  openExportFrontDoor = () => this.moveDoor('exitOpen', true);
  closeEntryFrontDoor = () => this.moveDoor('entryOpen', false);
  closeExportFrontDoor = () => this.moveDoor('exitOpen', false);
  startFrontTransport = () => this.startConveyor('front');
  startMiddleTransport = () => this.startConveyor('middle');
  startBackTransport = () => this.startConveyor('back');
  stopFrontTransport = () => void this.conveyors.delete('front');
  stopMiddleTransport = () => void this.conveyors.delete('middle');
  stopBackTransport = () => void this.conveyors.delete('back');

  private moveDoor(door: 'entryOpen' | 'exitOpen', isOpen: boolean) {
    this.tunnel[door] = isOpen;
  }

  /** The tags in range are on the front conveyor, which carries them in through an open door. */
  private startConveyor(conveyor: Conveyor) {
    this.conveyors.add(conveyor);
    // The conditions are checked on arrival, not at the start, so a door opened within the 300 ms
    // still lets the goods in. Any conveyor's start triggers the check, but the front one must be
    // running.
    this.later(TRAVEL_MS, () => {
      if (this.conveyors.has('front') && this.tunnel.entryOpen && this.inRange.length)
        this.tunnel.goodsInside = true;
    });
  }

  private readRound() {
    // With 25 new tags in range, three rounds report 10, 10 and 5; later rounds send nothing.
    const listEPCId = this.inRange.filter((epc) => !this.reported.has(epc)).slice(0, TAGS_PER_ROUND);
    // Marked before the event goes out, so a listener that clears tags while handling it has the
    // last word.
    for (const epc of listEPCId) this.reported.add(epc);
    if (listEPCId.length) this.listeners.emit({ listEPCId });
  }

  private stopRounds() {
    clearInterval(this.rounds);
    // `isReading` and the `??=` in `startRFIDScan` both depend on this being undefined again.
    this.rounds = undefined;
  }

  private later(milliseconds: number, run: () => void) {
    if (this.type === undefined) return;
    const timer = setTimeout(() => {
      this.pending.delete(timer);
      run();
    }, milliseconds);
    this.pending.add(timer);
  }
}

export const rfidReader = new RFIDReaderSimulator();
