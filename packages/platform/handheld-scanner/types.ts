export interface HandheldScannerProps {
  /** Called for each scan. Input that a scanner types into a focused text field stays in that field. */
  onCode: (code: string) => void;
}
