/*
 * Serves the browser, where restart and update are both a page reload.
 */
import type { AppControl } from './types';

export const appControl: AppControl = {
  restart: async () => location.reload(),
  exit() {},
  update: async () => location.reload(),
};
