interface BurstLimits {
  /** The longest time between two keys, in milliseconds. */
  pause: number;
  shortestCode: number;
}

/** Scanners that act as a keyboard type far faster than people do. */
const ON_PAGE: BurstLimits = { pause: 100, shortestCode: 3 };

/** A cashier types an amount and Enter almost as fast as that, and it must stay in its field. */
export const IN_TEXT_FIELD: BurstLimits = { pause: 40, shortestCode: 6 };

/** Wireless scanners may be slower. Nobody types so many digits of a quantity or a price at their speed. */
export const ON_NUMBER_KEYS: BurstLimits = { pause: 100, shortestCode: 8 };

/** Distinguishes a scanner from human typing: a scan is a fast run of characters ending with Enter. */
export class KeyBurst {
  private text = '';
  private lastTime = 0;
  /** Whether the last key was the first character of a possible code. */
  hasJustBegun = false;

  constructor(private readonly limits = ON_PAGE) {}

  /** Handles one key. Returns the code if this key completes one. */
  press(key: string, time: number): string | undefined {
    if (time - this.lastTime > this.limits.pause) this.text = '';
    this.hasJustBegun = false;
    if (key === 'Enter') {
      const code = this.text;
      this.text = '';
      return code.length >= this.limits.shortestCode ? code : undefined;
    }
    // Keys such as Shift have a name of several letters.
    if ([...key].length !== 1) return undefined;
    this.text += key;
    this.hasJustBegun = this.text === key;
    this.lastTime = time;
    return undefined;
  }
}
