/*
 * Loads the capture library on use and lets it write a temporary file.
 */
import type { CaptureView } from './types';

export const captureView: CaptureView = async (view, { format = 'png', quality = 1 } = {}) => {
  const { captureRef } = await import('react-native-view-shot');
  return captureRef(view, { format, quality, result: 'tmpfile' });
};
