/*
 * Schedules the callback with the native background timer, requiring that library on the first
 * call rather than at import.
 */
import type { StartBackgroundTimer } from './types';

export const startBackgroundTimer: StartBackgroundTimer = (callback, milliseconds) => {
  const timers: typeof import('react-native-background-timer').default =
    require('react-native-background-timer').default;
  const id = timers.setTimeout(callback, milliseconds);
  return () => timers.clearTimeout(id);
};
