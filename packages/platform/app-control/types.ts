export interface AppControl {
  /** Starts the client anew, as if the user had opened it. */
  restart(): Promise<void>;
  /** Leaves the client. A page in a browser is left by its user. */
  exit(): void;
  /** Leads to the newest client: to its page in the store, or, in a browser, to the page as it is now. */
  update(storeUrl: string): Promise<void>;
}
