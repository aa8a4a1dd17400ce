export interface MultiWindow {
  /** The client shares the screen with another app. */
  isInMultiWindow(): boolean;
}
