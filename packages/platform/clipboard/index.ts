/*
 * Copies text to the device's clipboard, and rejects when the library reports false.
 */
import { setStringAsync } from 'expo-clipboard';
import type { Clipboard } from './types';

export const clipboard: Clipboard = {
  async copy(text) {
    if (!(await setStringAsync(text))) throw new Error('the clipboard took no text');
  },
};
