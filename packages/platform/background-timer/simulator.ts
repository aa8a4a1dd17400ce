/*
 * Runs the callback on the ordinary JavaScript timer and cancels it by id.
 */
import type { StartBackgroundTimer } from './types';

export const startBackgroundTimer: StartBackgroundTimer = (callback, milliseconds) => {
  const id = setTimeout(callback, milliseconds);
  return () => clearTimeout(id);
};
