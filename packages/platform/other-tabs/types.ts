export type TabMessage = 'signedOut';

/** The other browser tabs in which the client is open. They share its storage. */
export interface OtherTabs {
  send(message: TabMessage): void;
  /** Returns a function that unsubscribes. A tab does not receive its own messages. */
  subscribe(listener: (message: TabMessage) => void): () => void;
  /** The storage key that only this tab uses in place of `key`. It changes when the page is reloaded. */
  ownKey(key: string): string;
  /**
   * Whether no other open tab uses `ownKey`. It then belongs to this tab, so of several tabs that ask only one gets it.
   * Takes half a second for the key of a closed tab.
   */
  takeOver(ownKey: string): Promise<boolean>;
}
