export interface HandheldScannerProps {
  /** Called with each scan. What a scanner types into a text field in use stays that field's text. */
  onCode: (code: string) => void;
}
