import type { ViewStyle } from 'react-native';

/** Keeps a small sheet from stretching across a whole pad. */
export const sheetColumn: ViewStyle = { width: '100%', maxWidth: 480, alignSelf: 'center' };
