/*
 * Holds the last copied text in memory, where a test can read it.
 */
import type { Clipboard } from './types';

class ClipboardSimulator implements Clipboard {
  text = '';

  async copy(text: string) {
    this.text = text;
  }
}

export const clipboard = new ClipboardSimulator();
