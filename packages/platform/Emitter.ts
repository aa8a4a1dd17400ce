export type EventHandler<Payload> = (payload: Payload) => void;

export interface EventSubscription {
  remove(): void;
}

/** The payload can be omitted only where its type allows it. */
export type PayloadArgument<Payload> = undefined extends Payload ? [payload?: Payload] : [payload: Payload];

interface Listener {
  handler: EventHandler<never>;
}

/** Calls an event's handlers in subscription order. */
export class Emitter<Events> {
  private listeners = new Map<keyof Events, readonly Listener[]>();

  emit<Name extends keyof Events>(name: Name, ...[payload]: PayloadArgument<Events[Name]>): void {
    for (const { handler } of this.listenersOf(name)) {
      try {
        (handler as EventHandler<unknown>)(payload);
      } catch (error) {
        // Rethrow asynchronously: a failing listener must not make the save that emitted the event fail.
        setTimeout(() => {
          throw error;
        });
      }
    }
  }

  /** The same handler may be subscribed twice; each subscription is removed separately. */
  addListener<Name extends keyof Events>(name: Name, handler: EventHandler<Events[Name]>): EventSubscription {
    const listener = { handler };
    // Copy on write: a handler may subscribe or unsubscribe during an emit.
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
