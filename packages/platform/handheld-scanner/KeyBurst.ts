/** Scanners that act as a keyboard type far faster than people do. */
const LONGEST_PAUSE_MS = 100;
const SHORTEST_CODE = 3;

/** Tells the keys of a scanner from those of a person: a quick run of characters that ends with Enter. */
export class KeyBurst {
  private text = '';
  private lastTime = 0;

  /** Takes one key; gives the code when this key completes one. */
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
