import type { PushMessage } from './PushMessage';

interface Subscriber {
  wants(message: PushMessage): boolean;
  handle(messages: PushMessage[]): unknown;
  /** What came while the handler was at work. */
  waiting: PushMessage[];
  isBusy: boolean;
}

/**
 * Passes accepted messages on to whoever subscribed to their kind. A handler gets what comes while it works as one
 * group afterwards: a manager who changes ten settings makes his staff's clients load them twice, not ten times.
 */
class PushMessageDispatcher {
  private readonly subscribers = new Set<Subscriber>();

  /** Returns the function that ends the subscription. */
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

  /** Forgets what still waits to be handled. */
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
