export interface HandheldScannerProps {
  /**
   * Called for each scan. What a scanner types into a focused text field stays there on Android. In a browser it is
   * taken out again, unless the field has `autoCorrect={false}`, as those for codes and search texts have.
   */
  onCode: (code: string) => void;
  /** In a browser: codes stay in text fields of any kind, and are not reported. */
  ignoresTextFields?: boolean;
}
