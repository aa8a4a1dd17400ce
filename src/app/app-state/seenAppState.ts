import type { AppStateStatus } from 'react-native';

/** The app state last told to the client; nothing until it changes for the first time. */
export const seenAppState: { value?: AppStateStatus } = {};
