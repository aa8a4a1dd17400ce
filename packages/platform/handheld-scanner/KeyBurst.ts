/** A longer pause between two keys ends a code. Wireless scanners and busy computers leave such pauses, in milliseconds. */
const LONGEST_PAUSE = 100;

/** No person types several keys with so short an average pause. */
const SCANNER_PAUSE = 40;

/** The average pause of slow scanners. People type long numbers, such as phone numbers, with little more than that. */
export const SLOW_SCANNER_PAUSE = 70;

/** Whether a run of characters that ended with Enter is a code. `pause` is the average time between its keys. */
type CodeTest = (text: string, pause: number) => boolean;

/** Numbers are also typed where no field has the focus. */
const isCodeOnPage: CodeTest = (text, pause) => text.length >= (pause <= SLOW_SCANNER_PAUSE ? 3 : 8);

/** Words and amounts with Enter are typed fast too, and must stay in their field. Long numbers are not. */
export const isCodeInTextField: CodeTest = (text, pause) =>
  pause <= SCANNER_PAUSE ? text.length >= 6 : pause <= SLOW_SCANNER_PAUSE && /^\d{8,}$/.test(text);

/** Nobody types so many keys of a quantity or a price at the speed of a slow scanner. */
export const isCodeOnNumberKeys: CodeTest = (text, pause) =>
  pause <= SCANNER_PAUSE ? text.length >= 6 : pause <= SLOW_SCANNER_PAUSE && text.length >= 8;

/** Distinguishes a scanner from human typing: a scan is a fast run of characters ending with Enter. */
export class KeyBurst {
  private text = '';
  private startTime = 0;
  private lastTime = 0;
  /** Whether the last key was the first character of a possible code. */
  hasJustBegun = false;

  constructor(private readonly isCode = isCodeOnPage) {}

  /** Whether a key at this time belongs to the same run as the last one. */
  isRunning(time: number): boolean {
    return this.text !== '' && time - this.lastTime <= LONGEST_PAUSE;
  }

  /** Handles one key. Returns the code if this key completes one. */
  press(key: string, time: number): string | undefined {
    if (!this.isRunning(time)) this.text = '';
    this.hasJustBegun = false;
    if (key === 'Enter') {
      const code = this.text;
      this.text = '';
      return this.isCode(code, (time - this.startTime) / code.length) ? code : undefined;
    }
    // Keys such as Shift have a name of several letters.
    if ([...key].length !== 1) return undefined;
    if (!this.text) {
      this.hasJustBegun = true;
      this.startTime = time;
    }
    this.text += key;
    this.lastTime = time;
    return undefined;
  }
}
