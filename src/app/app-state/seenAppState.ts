import type { AppStateStatus } from 'react-native';

/** The last reported app state; undefined until the first change. */
export const seenAppState: { value?: AppStateStatus } = {};
