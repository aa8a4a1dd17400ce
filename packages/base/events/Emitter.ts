export type EventHandler<Payload> = (payload: Payload) => void;

export interface EventSubscription {
  remove(): void;
}

/** Hands each event to the handlers of its name, in the order in which they subscribed. */
export class Emitter {
  private handlers = new Map<string, EventHandler<never>[]>();

  emit(name: string, payload?: unknown): void {
    for (const handler of this.handlers.get(name) ?? []) {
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

  addListener<Payload = undefined>(name: string, handler: EventHandler<Payload>): EventSubscription {
    // Lists are replaced, never changed: a handler may subscribe or leave while an event is on its way.
    this.handlers.set(name, [...(this.handlers.get(name) ?? []), handler]);
    return { remove: () => this.removeListener(name, handler) };
  }

  removeListener(name: string, handler: EventHandler<never>): void {
    const left = (this.handlers.get(name) ?? []).filter((each) => each !== handler);
    if (left.length) this.handlers.set(name, left);
    else this.handlers.delete(name);
  }
}
