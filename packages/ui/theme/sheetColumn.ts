import type { ViewStyle } from 'react-native';

/** Keeps a sheet with a few words on it from spreading over a whole pad. */
export const sheetColumn: ViewStyle = { width: '100%', maxWidth: 480, alignSelf: 'center' };
