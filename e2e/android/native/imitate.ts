import { host } from './host';

type Methods = Record<string, unknown>;

/** A call of a native function that is not imitated never settles. */
export const never = () => new Promise<never>(() => {});

/** An object that gets what it lacks from `missing`. */
export function withFallback<Own extends object>(own: Own, missing: (name: string) => unknown): Own {
  return new Proxy(own, {
    get: (target, key) =>
      // With a `then`, the object would be taken for a promise.
      key in target || typeof key === 'symbol' || key === 'then' ? Reflect.get(target, key) : missing(key),
  });
}

/** Reports a call of a native function that is not imitated, and whether phones have it. */
export function reportMissing(module: string, name: string, known?: readonly string[]): void {
  const isOnPhones = !known || known.includes(name);
  host.reportMissing(isOnPhones ? `${module}.${name}` : `No phone has ${module}.${name}`);
}

/** A module of React Native. Its other functions are reported when they are called. */
export function imitate(module: string, own: Methods = {}): Methods {
  const common = { addListener() {}, removeListeners() {}, getConstants: () => ({}) };
  return withFallback<Methods>({ ...common, ...own }, (name) => () => {
    reportMissing(module, name, host.functions.reactNative[module]);
    return never();
  });
}
