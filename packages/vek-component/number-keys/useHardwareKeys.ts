import type { KeyValue } from './numberText';

/** Android views receive no key events unless they are text inputs. */
export function useHardwareKeys(_onKey?: (key: KeyValue) => void, _onConfirm?: () => void): void {}
