export type EventHandler<Payload> = (payload: Payload) => void;

export interface EventSubscription {
  remove(): void;
}

/** The payload can be omitted only where its type allows it. */
export type PayloadArgument<Payload> = undefined extends Payload ? [payload?: Payload] : [payload: Payload];

interface Listener {
  handler: EventHandler<never>;
}

/** Hands each event to the handlers of its name, in the order in which they subscribed. */
export class Emitter<Events> {
  private listeners = new Map<keyof Events, readonly Listener[]>();

  emit<Name extends keyof Events>(name: Name, ...[payload]: PayloadArgument<Events[Name]>): void {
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
  addListener<Name extends keyof Events>(name: Name, handler: EventHandler<Events[Name]>): EventSubscription {
    const listener = { handler };
    // Lists are replaced, never changed: a handler may subscribe or leave while an event is on its way.
    this.listeners.set(name, [...this.listenersOf(name), listener]);
    return { remove: () => this.drop(name, listener) };
  }

  removeListener(name: keyof Events, handler: EventHandler<never>): void {
    const listener = this.listenersOf(name).findLast((each) => each.handler === handler);
    if (listener) this.drop(name, listener);
  }

  private listenersOf(name: keyof Events): readonly Listener[] {
    return this.listeners.get(name) ?? [];
  }

  private drop(name: keyof Events, listener: Listener): void {
    const left = this.listenersOf(name).filter((each) => each !== listener);
    if (left.length) this.listeners.set(name, left);
    else this.listeners.delete(name);
  }
}
