interface Emitter {
  emit(event: string, body: unknown): void;
}

interface Registry {
  runApplication(name: string, options: object): void;
}

interface CallableModules {
  RCTDeviceEventEmitter: Emitter;
  AppRegistry: Registry;
}

/** The client's modules that native code calls. */
const callable: { [Name in keyof CallableModules]?: () => CallableModules[Name] } = {};

export function registerCallableModule(name: string, find: () => never): void {
  callable[name as keyof CallableModules] = find;
}

/** Sends an event to the listeners of a native module. */
export function emit(event: string, body: unknown): void {
  callable.RCTDeviceEventEmitter?.().emit(event, body);
}

export function runApplication(): void {
  if (!callable.AppRegistry) throw new Error('The client has not registered its AppRegistry.');
  callable.AppRegistry().runApplication('main', { rootTag: 1, initialProps: {}, fabric: true });
}
