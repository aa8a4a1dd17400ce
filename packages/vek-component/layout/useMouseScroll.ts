import type { RefObject } from 'react';
import type { ScrollView } from 'react-native';

/** Android scrolls with a mouse by itself. */
export function useMouseScroll(_strip: RefObject<ScrollView | null>): void {}
