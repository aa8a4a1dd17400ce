export type TabMessage = 'signedOut';

/** The other browser tabs in which the client is open. They share its storage. */
export interface OtherTabs {
  send(message: TabMessage): void;
  /** Returns a function that unsubscribes. A tab does not receive its own messages. */
  subscribe(listener: (message: TabMessage) => void): () => void;
}
