/*
 * Supplies the globals that the client expects from its JavaScript engine, and removes some that
 * Node has in addition. Timers, time, bytes and console errors are forwarded to `host`. Rejections
 * take a path of their own: the client registers a handler through `HermesInternal`, and
 * `noteRejection` calls it with a running number.
 */
import { host, type Timer } from './host';
import { withFallback } from './imitate';

type Work = (...given: unknown[]) => void;
type RejectionHandler = (id: number, error: unknown) => void;

const FRAME_MS = 16;

const clear = (timer?: Timer) => host.cancel(timer);
const now = () => host.now();

/**
 * Does nothing until the client enables its rejection tracker, so earlier rejections are counted
 * but not reported.
 */
let reportRejection: RejectionHandler = () => {};
let rejections = 0;

/** Tells the client of a promise that was rejected, and that nothing handles. */
export function noteRejection(error: unknown): void {
  // Counted up before the call, so the first rejection has id 1 and no id is used twice.
  rejections += 1;
  reportRejection(rejections, error);
}

/** Hands an error that was thrown outside a promise to React Native's global handler. */
export function noteThrown(error: unknown): void {
  // Looked up at the time of the error, since `ErrorUtils` may be set on the global object later
  // than this module loads.
  const { ErrorUtils } = globalThis as { ErrorUtils?: { reportFatalError(error: unknown): void } };
  ErrorUtils?.reportFatalError(error);
}

/**
 * Prints the stack of an error and the text of anything else. The optional access lets null and
 * undefined through to `String`.
 */
const print = (values: unknown[]) =>
  values.map((value) => (value as Error | undefined)?.stack ?? String(value)).join(' ');

/** What Hermes offers beside the language. */
export const engineGlobals = {
  TextEncoder: class {
    encode(text = ''): Uint8Array {
      // Copies the host's bytes into a `Uint8Array` of the client's own context, so that
      // `instanceof` holds there.
      return new Uint8Array(host.bytes.encodeText(text));
    }
  },
  atob: host.bytes.atob,
  btoa: host.bytes.btoa,
  performance: { now },
  queueMicrotask: host.queueMicrotask,
  // Extra arguments are passed on to `work`, as the standard timers do.
  setTimeout: (work: Work, ms?: number, ...given: unknown[]) => host.later(() => work(...given), ms),
  setInterval: (work: Work, ms?: number, ...given: unknown[]) => host.repeat(() => work(...given), ms),
  setImmediate: (work: Work, ...given: unknown[]) => host.later(() => work(...given)),
  // The time is read when the frame runs, not when it is requested.
  requestAnimationFrame: (work: (time: number) => void) => host.later(() => work(now()), FRAME_MS),
  clearTimeout: clear,
  clearInterval: clear,
  clearImmediate: clear,
  cancelAnimationFrame: clear,
  HermesInternal: withFallback(
    {
      hasPromise: () => true,
      getInstrumentedStats: () => ({ js_allocatedBytes: 5e7 }),
      enablePromiseRejectionTracker: ({ onUnhandled }: { onUnhandled: RejectionHandler }) => {
        reportRejection = onUnhandled;
      },
    },
    () => () => undefined,
  ),
  console: withFallback(
    { error: (...values: unknown[]) => host.reportError(`console.error ${print(values)}`) },
    () => () => undefined,
  ),
};

const MISSING_GLOBALS = ['FinalizationRegistry', 'SharedArrayBuffer', 'Atomics', 'WebAssembly'];
const MISSING_FORMATS = [
  'supportedValuesOf',
  'PluralRules',
  'RelativeTimeFormat',
  'ListFormat',
  'Locale',
  'DisplayNames',
  'Segmenter',
  'DurationFormat',
];

/** Removes what Node's engine has and this React Native's Hermes lacks. */
export function removeMissingFeatures(): void {
  // `Reflect.deleteProperty` returns false for a property that cannot be deleted, where `delete`
  // would throw in strict mode.
  for (const name of MISSING_GLOBALS) Reflect.deleteProperty(globalThis, name);
  for (const name of MISSING_FORMATS) Reflect.deleteProperty(Intl, name);
  Reflect.deleteProperty(Array.prototype, 'toSorted');
}
