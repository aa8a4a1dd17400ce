/** Scanners that act as a keyboard type far faster than people do. */
const LONGEST_PAUSE_MS = 100;
const SHORTEST_CODE = 3;

/** Distinguishes a scanner from human typing: a scan is a fast run of characters ending with Enter. */
export class KeyBurst {
  private text = '';
  private lastTime = 0;

  /** Handles one key. Returns the code if this key completes one. */
  press(key: string, time: number): string | undefined {
    if (time - this.lastTime > LONGEST_PAUSE_MS) this.text = '';
    if (key === 'Enter') {
      const code = this.text;
      this.text = '';
      return code.length >= SHORTEST_CODE ? code : undefined;
    }
    // Keys such as Shift have a name of several letters.
    if ([...key].length !== 1) return undefined;
    this.text += key;
    this.lastTime = time;
    return undefined;
  }
}
