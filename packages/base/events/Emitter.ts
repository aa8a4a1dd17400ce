export type EventHandler<Payload> = (payload: Payload) => void;

export interface EventSubscription {
  remove(): void;
}

interface Listener {
  handler: EventHandler<never>;
}

/** Hands each event to the handlers of its name, in the order in which they subscribed. */
export class Emitter {
  private listeners = new Map<string, readonly Listener[]>();

  emit(name: string, payload?: unknown): void {
    for (const { handler } of this.listenersOf(name)) {
      try {
        (handler as EventHandler<unknown>)(payload);
      } catch (error) {
        // A list that fails to refresh must not make the save that caused it look failed.
        setTimeout(() => {
          throw error;
        });
      }
    }
  }

  /** Two pages may subscribe with the same handler: each subscription ends on its own. */
  addListener<Payload = undefined>(name: string, handler: EventHandler<Payload>): EventSubscription {
    const listener = { handler };
    // Lists are replaced, never changed: a handler may subscribe or leave while an event is on its way.
    this.listeners.set(name, [...this.listenersOf(name), listener]);
    return { remove: () => this.drop(name, listener) };
  }

  removeListener(name: string, handler: EventHandler<never>): void {
    const listener = this.listenersOf(name).findLast((each) => each.handler === handler);
    if (listener) this.drop(name, listener);
  }

  private listenersOf(name: string): readonly Listener[] {
    return this.listeners.get(name) ?? [];
  }

  private drop(name: string, listener: Listener): void {
    const left = this.listenersOf(name).filter((each) => each !== listener);
    if (left.length) this.listeners.set(name, left);
    else this.listeners.delete(name);
  }
}
