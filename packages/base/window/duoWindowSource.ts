/*
 * Holds the window size for foldable phones outside React, so that a burst of resize events
 * reaches subscribers as one change. The first subscription or snapshot attaches the one
 * Dimensions listener; each event restarts a timer, and when it runs out the live size is cached
 * and subscribers are called.
 */
import { Dimensions, type ScaledSize } from 'react-native';
import { duoLog } from './duoLog';

/** Debounce time for size changes: folding fires several in a row. */
export const DUO_DIMENSION_SETTLE_MS = 100;

let cached: ScaledSize | undefined;
let changes: { remove(): void } | undefined;
let settling: ReturnType<typeof setTimeout> | undefined;
const subscribers = new Set<() => void>();

const size = ({ width, height }: ScaledSize) => `${width}x${height}`;

function settle(reported: ScaledSize): void {
  settling = undefined;
  // The window may have changed again since the event, so the live size wins over the reported
  // one.
  const live = Dimensions.get('window') ?? reported;
  if (size(live) !== size(reported)) {
    duoLog(`[DUO] windowSource payload=${size(reported)} live=${size(live)} use=live`);
  }
  cached = live;
  // Iterates over a copy, so a callback that subscribes or unsubscribes does not alter this round.
  for (const subscriber of [...subscribers]) subscriber();
}

function start(): ScaledSize {
  changes ??= Dimensions.addEventListener('change', ({ window }) => {
    clearTimeout(settling);
    settling = setTimeout(() => settle(window), DUO_DIMENSION_SETTLE_MS);
  });
  cached ??= Dimensions.get('window');
  return cached;
}

export function subscribeDuoWindow(listener: () => void): () => void {
  start();
  subscribers.add(listener);
  return () => subscribers.delete(listener);
}

/** Returns the same object until the size changes, so it can be compared by reference. */
export function getDuoWindowSnapshot(): ScaledSize {
  const known = start();
  // While a timer is pending the old size stands, so renders in between do not see a passing size.
  if (settling !== undefined) return known;
  const live = Dimensions.get('window');
  if (size(live) === size(known)) return known;
  duoLog(`[DUO] windowSource snapshot stale cached=${size(known)} live=${size(live)} use=live`);
  cached = live;
  return live;
}

export function resetDuoWindowSourceForTest(): void {
  changes?.remove();
  clearTimeout(settling);
  changes = undefined;
  settling = undefined;
  cached = undefined;
  subscribers.clear();
}
