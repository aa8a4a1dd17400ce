import type { NativeSide, NativeView, ScreenSize } from '../../NativeSide';
import { systemBars } from '../systemBars';
import { pause } from './pause';

const STEPS = 4;
const FRAME_MS = 16;
const DURATION = 250;

/**
 * The on-screen keyboard. The window keeps its size: react-native-keyboard-controller tells the client's worklets how
 * far the keyboard has come, and they make room. The events and their order are those of that library on Android.
 */
export class Keyboard {
  /** How much of the screen it covers. */
  height = 0;
  /** False on a device with real keys. */
  isUsed = true;
  /** Settles when the keyboard has stopped moving. */
  movement = Promise.resolve();
  private field = -1;
  private movements = 0;

  constructor(
    private readonly native: NativeSide,
    private readonly size: ScreenSize,
  ) {}

  private get full(): number {
    return systemBars(this.size).keyboard;
  }

  /** `whenShown` runs as soon as the keyboard starts to open, or at once if it is open. */
  open(field: NativeView, whenShown: () => void): void {
    this.field = field.tag;
    if (!this.isUsed || field.props.showSoftInputOnFocus === false) {
      this.close();
    } else if (this.height === this.full) {
      this.reportMove('Start', this.full);
      this.reportMove('End', this.full);
      this.report('keyboardWillShow', this.full);
      this.report('keyboardDidShow', this.full);
      setTimeout(whenShown);
    } else {
      this.movement = this.slide(this.full, whenShown);
    }
  }

  close(): void {
    if (this.height > 0) this.movement = this.slide(0);
  }

  /** Ends a movement. */
  stop(): void {
    this.movements += 1;
  }

  /** Sends an event to the worklets of the keyboard library. */
  tellWorklets(event: string, body: object): void {
    const [provider] = this.native.find(({ type }) => type === 'KeyboardControllerView') ?? [];
    if (provider) this.native.emitToWorklets(provider.tag, event, body);
  }

  private report(event: string, height: number): void {
    const timestamp = Date.now();
    const look = { type: 'default', appearance: 'light' };
    const body = { height, duration: DURATION, timestamp, target: this.field, ...look };
    this.native.emit(`KeyboardController::${event}`, body);
  }

  private reportMove(phase: 'Start' | '' | 'End', height: number): void {
    const progress = height / this.full;
    const body = { height, progress, duration: DURATION, target: this.field };
    this.tellWorklets(`onKeyboardMove${phase}`, body);
  }

  /** React Native's own event, whose height doesn't include the navigation bar. */
  private reportToReactNative(event: string, height: number): void {
    const bar = systemBars(this.size).navigation;
    const endCoordinates = {
      screenX: 0,
      screenY: this.size.height - Math.max(height, bar),
      width: this.size.width,
      height: Math.max(0, height - bar),
    };
    this.native.emit(event, { duration: 0, easing: 'keyboard', endCoordinates });
  }

  private async slide(to: number, whenShown?: () => void): Promise<void> {
    this.movements += 1;
    const movement = this.movements;
    const from = this.height;
    const name = to > 0 ? 'Show' : 'Hide';
    this.height = to;
    await pause(FRAME_MS);
    if (movement !== this.movements) return;
    whenShown?.();
    this.report(`keyboardWill${name}`, to);
    this.reportToReactNative(`keyboardDid${name}`, to);
    this.reportMove('Start', to);
    for (let step = 1; step <= STEPS; step += 1) {
      this.reportMove('', from + ((to - from) * step) / STEPS);
      await pause(FRAME_MS);
      if (movement !== this.movements) return;
    }
    this.report(`keyboardDid${name}`, to);
    this.reportMove('End', to);
  }
}
