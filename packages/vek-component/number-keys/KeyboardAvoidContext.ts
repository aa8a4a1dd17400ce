import { createContext } from 'react';
import type { View } from 'react-native';

export interface InputHandle {
  focus(): void;
  blur(): void;
}

/** What a `KeyboardAvoidScrollView` offers to the inputs inside it. */
export interface KeyboardAvoidance {
  /** The height above the keyboard that inputs must also clear. */
  offsetTop: number;
  /** `distance`: how far the input must move up to clear the keyboard. */
  onFocus(distance: number): void;
  onBlur(): void;
  /** Scrolls a view that lies below the visible part into it, then calls `onVisible`. */
  reveal(view: View, onVisible: () => void): void;
}

export const KeyboardAvoidContext = createContext<KeyboardAvoidance>({
  offsetTop: 0,
  onFocus() {},
  onBlur() {},
  reveal: (_, onVisible) => onVisible(),
});
