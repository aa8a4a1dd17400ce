import { toPlainWidth } from '@client/base/math/typedNumber';
import { SLOW_SCANNER_PAUSE } from '@client/platform/handheld-scanner/KeyBurst';
import { typedKeys } from '@client/platform/handheld-scanner/typedKeys';
import type { KeyboardProps } from './Keyboard';
import { hardwareKey } from './numberText';

/** A letter, a minus between digits, or more digits than quantities and prices have: a code, however slowly it comes. */
const IN_CODES_ONLY = /[^\d.,-]|\d-\d|\d{8}/;

const isQuick = (keys: string | readonly string[], pause: number) =>
  keys.length >= 3 && pause <= SLOW_SCANNER_PAUSE;

const isCode = (text: string, pause: number) =>
  IN_CODES_ONLY.test(toPlainWidth(text)) || isQuick(text, pause);

/**
 * Lets the own keys of an Android terminal press the number keys, until the returned function is called. A code that a
 * scanner types is taken out again.
 */
export function typeOnNumberKeys({ keepText, onItemClick, onConfirm }: KeyboardProps): () => void {
  let takeBack: (() => void) | undefined;
  /** The keys of the run come as quickly as from a scanner. They are taken back if the number keys close before Enter. */
  let isScan = false;
  const release = typedKeys.take({
    type(run, isFirst, pause) {
      if (isFirst) takeBack = keepText?.();
      if (!takeBack) return false;
      takeBack();
      for (const name of run) {
        const key = hardwareKey(toPlainWidth(name));
        if (key !== undefined) onItemClick?.(key);
      }
      // Three keys are too few: two that are pressed by hand may come as quickly.
      isScan = run.length > 3 && isQuick(run, pause);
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
  return () => {
    release();
    if (isScan) takeBack?.();
  };
}
