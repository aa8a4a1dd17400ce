import type { CapturePage, PageCaptureRequest } from './types';

export const pageCaptures = {
  taken: [] as (PageCaptureRequest & { uri: string })[],
  /** If set, every capture fails with this error. */
  failure: undefined as Error | undefined,
  reset() {
    this.taken.length = 0;
    this.failure = undefined;
  },
};

export const capturePage: CapturePage = async (request) => {
  if (pageCaptures.failure) throw pageCaptures.failure;
  const uri = `file:///cache/page-${pageCaptures.taken.length + 1}.${request.format ?? 'png'}`;
  pageCaptures.taken.push({ ...request, uri });
  return uri;
};

export const PageCaptureHost = () => null;
