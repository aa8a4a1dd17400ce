export interface CustomerChat {
  /** Opens the chat with the service's support. Fails with an `UnavailableError` on a device that has none. */
  open(title: string, appName: string): Promise<void>;
}
