export interface CustomerChat {
  /** Opens the support chat. Rejects with an `UnavailableError` if the device has none. */
  open(title: string, appName: string): Promise<void>;
}
