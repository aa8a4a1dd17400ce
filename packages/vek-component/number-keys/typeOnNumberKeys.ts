import { toPlainWidth } from '@client/base/math/typedNumber';
import { SLOW_SCANNER_PAUSE } from '@client/platform/handheld-scanner/KeyBurst';
import { typedKeys } from '@client/platform/handheld-scanner/typedKeys';
import type { KeyboardProps } from './Keyboard';
import { hardwareKey } from './numberText';

/** A letter, a minus between digits, or more digits than quantities and prices have: a code, however slowly it comes. */
const IN_CODES_ONLY = /[^\d.,-]|\d-\d|\d{8}/;

/** A scanner that is still typing has sent its last key within this time, in milliseconds. */
const LONGEST_PAUSE_IN_SCAN = 100;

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
  /** The run and the time of its last key, if its keys come as quickly as from a scanner. */
  let scan: { text: string; time: number } | undefined;
  /** Whether the keys belong to a code that has not ended. Quick people press half of a number's keys as quickly. */
  const isInScan = () =>
    scan !== undefined &&
    (IN_CODES_ONLY.test(toPlainWidth(scan.text)) || Date.now() - scan.time <= LONGEST_PAUSE_IN_SCAN);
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
      const isScan = run.length > 3 && isQuick(run, pause);
      const text = run.filter((name) => name !== 'Backspace').join('');
      scan = isScan ? { text, time: Date.now() } : undefined;
      return true;
    },
    enter(text, pause) {
      // What Enter accepts stays when the number keys close.
      scan = undefined;
      const isNumber = !text || (takeBack !== undefined && !isCode(text, pause));
      if (isNumber) onConfirm?.();
      else takeBack?.();
      takeBack = undefined;
      return isNumber;
    },
  });
  return () => {
    release();
    if (isInScan()) takeBack?.();
  };
}
