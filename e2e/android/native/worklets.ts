/*
 * Provides the globals through which Reanimated and its worklets reach the native side. Worklets
 * register for events in `listeners`, `emitToWorklets` calls them, and their new properties go
 * through `_updateProps` to `animate`, which changes the views. Functions of the two proxies that
 * are not defined here return false if their name ends in `FeatureFlag`, and otherwise an empty
 * object.
 */
import type { NativeView } from '../NativeSide';
import { host } from './host';
import { withFallback } from './imitate';
import { animate, uiManager } from './uiManager';

interface Listener {
  work: (time: number, event: object) => void;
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
  // Goes through a copy, because a worklet may register or remove listeners while it runs.
  for (const listener of [...listeners.values()]) {
    if (listener.event !== event || (listener.tag !== tag && listener.tag !== -1)) continue;
    // Tag 12 and event `onScroll` give the name `12onScroll`.
    listener.work(host.now(), { ...body, eventName: `${tag}${event}` });
  }
}

const runtime = <Own extends object>(own: Own) =>
  withFallback(own, (name) => () => (name.endsWith('FeatureFlag') ? false : {}));

/**
 * A phone runs worklets in a second JavaScript engine. Here they run in the client's own, as ordinary functions:
 * `clientScripts.ts` changes the functions that would copy them.
 */
export const workletGlobals = {
  __workletsModuleProxy: runtime({
    createSerializableArray: (worklets: unknown[]) => worklets,
    scheduleOnUI(worklets: readonly (() => void)[]) {
      // The worklets run in their order after the current script, not within this call.
      for (const worklet of worklets) host.queueMicrotask(worklet);
    },
    handlePromise: (settle: (value: unknown) => void, value: unknown) => settle(value),
  }),
  __reanimatedModuleProxy: runtime({
    // Ids start at 1 and are not reused, so a late removal cannot hit a newer listener.
    registerEventHandler(work: Listener['work'], event: string, tag: number): number {
      lastId += 1;
      listeners.set(lastId, { work, event, tag });
      return lastId;
    },
    unregisterEventHandler: (id: number) => void listeners.delete(id),
  }),
  // There is one engine, so a value can be shared as it is.
  __serializer: (value: unknown) => value,
  _WORKLET: false,
  _tagToJSPropNamesMapping: {},
  _getAnimationTimestamp: () => host.now(),
  _maybeFlushUIUpdatesQueue() {},
  // Updates without a view are left out.
  _updateProps: (updates: readonly PropsUpdate[]) =>
    animate(
      updates.flatMap(({ shadowNodeWrapper, updates: props }) =>
        shadowNodeWrapper ? [{ view: shadowNodeWrapper, props }] : [],
      ),
    ),
  _dispatchCommand: uiManager.dispatchCommand,
  requestAnimationFrameFinalizer: (work: () => void) => host.later(work, FRAME_MS),
};
