import type { KeyboardProps } from './Keyboard';

/** Android views receive no key events unless they are text inputs. */
export function useHardwareKeys(_keyboard: KeyboardProps): void {}
