/*
 * Loads a guide video for the given source and plays it in a loop, with a toast if playback fails.
 */
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { VideoView } from '@client/platform/video';
import { StyleSheet } from 'react-native';
import { useLoaded } from '../hooks/useLoaded';
import { type GuideVideo, loadGuideVideo } from './guideVideos';

export interface VideoPlayerProps {
  source: GuideVideo;
}

/** Repeats a guide video. Renders nothing until its file is on the device. */
export function VideoPlayer({ source }: VideoPlayerProps) {
  const { value: uri } = useLoaded(() => loadGuideVideo(source), source);
  if (!uri) return null;
  return (
    <VideoView loop uri={uri} style={styles.video} onError={() => toast.fail(i18n.t('_video.failed'))} />
  );
}

/**
 * The video shrinks in a container lower than 600, and touches pass through it to what lies
 * behind.
 */
const styles = StyleSheet.create({
  video: { width: 300, height: 600, maxHeight: '100%', pointerEvents: 'none' },
});
