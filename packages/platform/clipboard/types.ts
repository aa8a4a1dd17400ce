/**
 * Copying is the only operation; its promise resolves without a value.
 */
export interface Clipboard {
  copy(text: string): Promise<void>;
}
