import { CODE_TYPES, type CodeType, type ScannedCode } from './types';

/** Converts a decoder's result, given the decoder's names of the symbologies. Unknown ones give no code. */
export function codesOf(names: Record<CodeType, string>, format: string, value: string): ScannedCode[] {
  const type = CODE_TYPES.find((one) => names[one] === format);
  return type && value ? [{ type, value }] : [];
}
