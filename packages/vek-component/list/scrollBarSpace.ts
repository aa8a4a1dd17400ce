import type { ViewStyle } from 'react-native';

/** A phone's scroll bar takes no space. */
export const scrollBarSpace: ViewStyle | undefined = undefined;
