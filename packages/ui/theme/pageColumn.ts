import type { ViewStyle } from 'react-native';

/** Keeps rows, forms and bars in the middle of a pad at a readable width. */
export const pageColumn: ViewStyle = { width: '100%', maxWidth: 720, alignSelf: 'center' };
