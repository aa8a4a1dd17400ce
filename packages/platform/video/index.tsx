/*
 * Loads the native player when a video is first rendered, and shows nothing until then.
 */
import { lazy, Suspense } from 'react';
import type { VideoViewProps } from './types';

const NativeVideo = lazy(() => import('./NativeVideo').then((module) => ({ default: module.NativeVideo })));

export function VideoView(props: VideoViewProps) {
  return (
    <Suspense>
      <NativeVideo {...props} />
    </Suspense>
  );
}
