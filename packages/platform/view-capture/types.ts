import type { View } from 'react-native';

export interface CaptureOptions {
  /** "png" by default. */
  format?: 'png' | 'jpg';
  /** From 0 to 1, for "jpg". */
  quality?: number;
}

/**
 * Draws a mounted view into a temporary file and returns its URI. The view needs `collapsable={false}` and
 * may lie outside the screen. Wait for its images to load first.
 */
export type CaptureView = (view: View, options?: CaptureOptions) => Promise<string>;
