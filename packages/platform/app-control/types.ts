export interface AppControl {
  /** Restarts the client, as on a fresh launch. */
  restart(): Promise<void>;
  /** Exits the app. A no-op in a browser. */
  exit(): void;
  /** Opens the client's page in the app store; in a browser, reloads the page. */
  update(storeUrl: string): Promise<void>;
}
