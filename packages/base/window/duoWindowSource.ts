import { Dimensions, type ScaledSize } from 'react-native';
import { duoLog } from './duoLog';

/** Quiet time after the last change before a new size is taken: folding fires several changes. */
export const DUO_DIMENSION_SETTLE_MS = 100;

let cached: ScaledSize | undefined;
let changes: { remove(): void } | undefined;
let settling: ReturnType<typeof setTimeout> | undefined;
const subscribers = new Set<() => void>();

const size = ({ width, height }: ScaledSize) => `${width}x${height}`;

function settle(reported: ScaledSize): void {
  settling = undefined;
  const live = Dimensions.get('window') ?? reported;
  if (size(live) !== size(reported)) {
    duoLog(`[DUO] windowSource payload=${size(reported)} live=${size(live)} use=live`);
  }
  cached = live;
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

/** The same record between two changes, so that it can be compared by identity. */
export function getDuoWindowSnapshot(): ScaledSize {
  const known = start();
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
