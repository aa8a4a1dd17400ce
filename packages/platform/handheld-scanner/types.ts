export interface HandheldScannerProps {
  /**
   * Called for each scan. What a scanner types into a focused text field is taken out again, unless the field has
   * `autoCorrect={false}`, as those for codes and search texts have.
   */
  onCode: (code: string) => void;
  /** Codes stay in text fields, except for those with `codesLeaveField`, and are not reported. */
  ignoresTextFields?: boolean;
}
