import { files } from '../files/simulator';
import type { CaptureOptions, CaptureView } from './types';

export const viewCaptures = {
  taken: [] as (CaptureOptions & { uri: string })[],
  /** If set, every capture fails with this error. */
  failure: undefined as Error | undefined,
  reset() {
    this.taken.length = 0;
    this.failure = undefined;
  },
};

/** Writes a file of a few bytes, which can be read and uploaded but is no picture. */
export const captureView: CaptureView = async (_view, options = {}) => {
  if (viewCaptures.failure) throw viewCaptures.failure;
  const uri = await files.writeTemporary(`capture.${options.format ?? 'png'}`, Uint8Array.of(1, 2, 3));
  viewCaptures.taken.push({ ...options, uri });
  return uri;
};
