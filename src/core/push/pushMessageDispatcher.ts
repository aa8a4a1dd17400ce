import type { PushMessage } from './PushMessage';

interface Subscriber {
  wants(message: PushMessage): boolean;
  handle(messages: PushMessage[]): unknown;
  /** Messages that arrived while the handler was running. */
  waiting: PushMessage[];
  isBusy: boolean;
}

/**
 * Dispatches accepted messages to their subscribers. Messages that arrive while a handler is running are
 * delivered afterwards as one batch, so ten changed settings cause two reloads instead of ten.
 */
class PushMessageDispatcher {
  private readonly subscribers = new Set<Subscriber>();

  /** Returns an unsubscribe function. */
  subscribe(
    wants: (message: PushMessage) => boolean,
    handle: (messages: PushMessage[]) => unknown,
  ): () => void {
    const subscriber = { wants, handle, waiting: [], isBusy: false };
    this.subscribers.add(subscriber);
    return () => this.subscribers.delete(subscriber);
  }

  handleMessage(message: PushMessage): void {
    for (const subscriber of this.subscribers) {
      if (!subscriber.wants(message)) continue;
      subscriber.waiting.push(message);
      if (!subscriber.isBusy) this.work(subscriber);
    }
  }

  /** Discards pending messages. */
  destroy(): void {
    for (const subscriber of this.subscribers) subscriber.waiting = [];
  }

  private async work(subscriber: Subscriber): Promise<void> {
    subscriber.isBusy = true;
    while (subscriber.waiting.length) {
      try {
        const work = subscriber.handle(subscriber.waiting.splice(0));
        if (work instanceof Promise) await work;
      } catch (error) {
        kwlog(`pushMessageDispatcher: ${error}`);
      }
    }
    subscriber.isBusy = false;
  }
}

export const pushMessageDispatcher = new PushMessageDispatcher();
