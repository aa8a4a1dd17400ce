import type { RefObject } from 'react';
import type { View } from 'react-native';
import type { Layer } from './layers';

/** Only a browser needs help to keep the keyboard focus inside a layer. */
export function useFocusTrap(_view: RefObject<View | null>, _layer: Layer): void {}
