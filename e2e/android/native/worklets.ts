import type { NativeView } from '../NativeSide';
import { host } from './host';
import { withFallback } from './imitate';
import { animate, uiManager } from './uiManager';

type Worklet = (...given: never[]) => unknown;

interface Listener {
  work: (event: object) => void;
  event: string;
  /** -1 for all views. */
  tag: number;
}

interface PropsUpdate {
  shadowNodeWrapper?: NativeView;
  updates: Record<string, unknown>;
}

const FRAME_MS = 16;

const listeners = new Map<number, Listener>();
let lastId = 0;

/** Sends an event to the worklets that listen to a view. */
export function emitToWorklets(tag: number, event: string, body: object): void {
  for (const listener of [...listeners.values()]) {
    if (listener.event !== event || (listener.tag !== tag && listener.tag !== -1)) continue;
    listener.work({ ...body, eventName: `${tag}${event}` });
  }
  (globalThis as { __mapperRun?: () => void }).__mapperRun?.();
}

const runtime = () => withFallback({}, (name) => () => (name.endsWith('FeatureFlag') ? false : {}));

/**
 * A phone runs worklets in a second JavaScript engine. Here they run in the client's own, as ordinary functions:
 * `clientScripts.ts` replaces the functions that would send them there by the first three of these.
 */
export const workletGlobals = {
  runWorklet: (work: Worklet, args: never[]) => host.queueMicrotask(() => work(...args)),
  addWorkletListener(work: Listener['work'], event: string, tag: number): number {
    lastId += 1;
    listeners.set(lastId, { work, event, tag });
    return lastId;
  },
  removeWorkletListener: (id: number) => void listeners.delete(id),

  _WORKLET: false,
  _tagToJSPropNamesMapping: {},
  _getAnimationTimestamp: () => host.now(),
  _maybeFlushUIUpdatesQueue() {},
  _updateProps: (updates: readonly PropsUpdate[]) =>
    animate(
      updates.flatMap(({ shadowNodeWrapper, updates: props }) =>
        shadowNodeWrapper ? [{ view: shadowNodeWrapper, props }] : [],
      ),
    ),
  _dispatchCommand: uiManager.dispatchCommand,
  requestAnimationFrameFinalizer: (work: () => void) => host.later(work, FRAME_MS),
  __workletsModuleProxy: runtime(),
  __reanimatedModuleProxy: runtime(),
};
