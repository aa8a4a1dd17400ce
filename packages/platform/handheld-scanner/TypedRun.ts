import { type KeyTarget, typedKeys } from './typedKeys';

/** Keys before a longer pause were pressed by hand and belong to no code. A busy device may pause within a code, too. */
const LONGEST_PAUSE = 1000;

/**
 * After a number that was typed by hand, the next key begins a new run if `tick` was called this many times in between, which
 * takes 200 to 300 ms. A busy device delays the calls as well as the keys, so it does not split a code.
 */
const TICKS_AFTER_NUMBER = 3;

/** Keys with a shorter pause belong to the same run, even if the control that takes them has closed in between. */
const LONGEST_CODE_PAUSE = 100;

/** The Enter key is released within this time. Users who skip fields with Enter take longer to press it again. */
const LONGEST_PRESS = 180;

const median = (values: readonly number[]) =>
  [...values].sort((a, b) => a - b)[Math.floor((values.length - 1) / 2)] ?? 0;

function commonLength(a: string, b: string): number {
  let length = 0;
  while (length < a.length && a[length] === b[length]) length += 1;
  return length;
}

/**
 * The keys that reach the scanner's invisible field, up to Enter or a long pause: a scanned code, or a number that is typed
 * on a terminal's own keys. They also go to the number keys, if these are open, which can tell the two apart.
 */
export class TypedRun {
  /** The field's text after its last key, and where the run begins in it. */
  private text = '';
  private start?: number;
  /** The number of earlier characters that were deleted at the beginning of the run. */
  private deleted = 0;
  private lastTime = 0;
  private pauses: number[] = [];
  private ticks = 0;
  private enterTime = Number.NEGATIVE_INFINITY;
  /** The control that has taken the last key. */
  private target?: KeyTarget;

  /** Whether no key was pressed since Enter. */
  get isEmpty(): boolean {
    return this.start === undefined;
  }

  /** Called at regular intervals. */
  tick() {
    this.ticks += 1;
  }

  /** Called when the field was cleared. */
  clear() {
    this.text = '';
  }

  /**
   * Handles a change of the field. `time` is that of the key, however late it is handled. Android may report several keys
   * as one change, with the time of the last.
   */
  change(text: string, time: number) {
    const target = typedKeys.target();
    const pause = time - this.lastTime;
    const isOver = this.target
      ? (this.target !== target && pause > LONGEST_CODE_PAUSE) || this.ticks >= TICKS_AFTER_NUMBER
      : pause > LONGEST_PAUSE;
    const isFirst = this.start === undefined || isOver || text.length < this.start;
    if (isFirst) this.begin(text);
    else this.pauses.push(pause);
    // Characters that arrive together have no pause between them, as from a scanner.
    const added = text.length - (isFirst ? this.start! : this.text.length);
    this.pauses.push(...Array<number>(Math.max(0, added - 1)).fill(0));
    this.text = text;
    this.lastTime = time;
    this.ticks = 0;
    const keys = [...Array<string>(this.deleted).fill('Backspace'), ...text.slice(this.start)];
    this.target = target?.type(keys, isFirst, median(this.pauses)) ? target : undefined;
  }

  private begin(text: string) {
    const isLonger = text.length > this.text.length && text.startsWith(this.text);
    // The field is cleared after Enter, but not always before the next key.
    const isCleared = this.isEmpty && !isLonger;
    this.start = isCleared ? 0 : commonLength(this.text, text);
    this.deleted = isCleared ? 0 : Math.max(0, this.text.length - text.length);
    this.pauses = [];
  }

  /** Handles Enter. Returns the code that it ends. */
  end(text: string, time: number): string | undefined {
    // Android also submits the field when the Enter key of a numeric keypad is released.
    const isRelease = this.isEmpty && time - this.enterTime < LONGEST_PRESS;
    // A press has one release. The next Enter is a press again, however quickly it comes.
    this.enterTime = isRelease ? Number.NEGATIVE_INFINITY : time;
    if (isRelease) return undefined;
    const typed = text.slice(this.start ?? text.length);
    const pause = median([...this.pauses, time - this.lastTime]);
    this.text = text;
    this.start = undefined;
    this.target = undefined;
    return typedKeys.target()?.enter(typed, pause) ? undefined : typed || undefined;
  }
}
