type Listener = (...given: unknown[]) => void;

/** The base of Expo's modules, and of the objects that they share with the client. */
export class EventEmitter {
  private readonly listeners = new Map<string, Set<Listener>>();

  addListener(event: string, listener: Listener) {
    const all = this.listeners.get(event) ?? new Set();
    this.listeners.set(event, all.add(listener));
    return { remove: () => void all.delete(listener) };
  }

  removeListener(event: string, listener: Listener): void {
    this.listeners.get(event)?.delete(listener);
  }

  removeAllListeners(event: string): void {
    this.listeners.delete(event);
  }

  emit(event: string, ...given: unknown[]): void {
    for (const listener of [...(this.listeners.get(event) ?? [])]) listener(...given);
  }

  listenerCount(event: string): number {
    return this.listeners.get(event)?.size ?? 0;
  }
}

export class SharedObject extends EventEmitter {
  release(): void {}
}

export class SharedRef extends SharedObject {}

const SYNC = /Sync$/;

/** Adds a method that ends in "Async" for each one that ends in "Sync". */
export function addAsyncMethods({ prototype }: { prototype: object }): void {
  for (const name of Object.getOwnPropertyNames(prototype)) {
    if (!SYNC.test(name)) continue;
    const method = Reflect.get(prototype, name);
    Reflect.set(prototype, name.replace(SYNC, 'Async'), async function (this: object, ...given: unknown[]) {
      return method.apply(this, given);
    });
  }
}
