import { toPlainWidth } from '@client/base/math/typedNumber';
import { SLOW_SCANNER_PAUSE } from '@client/platform/handheld-scanner/KeyBurst';
import { typedKeys } from '@client/platform/handheld-scanner/typedKeys';
import type { KeyboardProps } from './Keyboard';
import { hardwareKey } from './numberText';

/** A letter, a minus between digits, or more digits than quantities and prices have: a code, however slowly it comes. */
const IN_CODES_ONLY = /[^\d.,-]|\d-\d|\d{8}/;

const isCode = (text: string, pause: number) =>
  IN_CODES_ONLY.test(toPlainWidth(text)) || (text.length >= 3 && pause <= SLOW_SCANNER_PAUSE);

/**
 * Lets the own keys of an Android terminal press the number keys, until the returned function is called. A code that a
 * scanner types is taken out again.
 */
export function typeOnNumberKeys({ keepText, onItemClick, onConfirm }: KeyboardProps): () => void {
  let takeBack: (() => void) | undefined;
  return typedKeys.take({
    type(run, isFirst) {
      if (isFirst) takeBack = keepText?.();
      if (!takeBack) return false;
      takeBack();
      for (const name of run) {
        const key = hardwareKey(toPlainWidth(name));
        if (key !== undefined) onItemClick?.(key);
      }
      return true;
    },
    enter(text, pause) {
      const isNumber = !text || (takeBack !== undefined && !isCode(text, pause));
      if (isNumber) onConfirm?.();
      else takeBack?.();
      takeBack = undefined;
      return isNumber;
    },
  });
}
