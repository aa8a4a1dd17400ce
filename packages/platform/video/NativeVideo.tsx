import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import type { VideoViewProps } from './types';

export function NativeVideo({ uri, loop = false, controls = false, style, onError }: VideoViewProps) {
  const player = useVideoPlayer(uri, (created) => {
    created.loop = loop;
    created.play();
  });
  useEventListener(player, 'statusChange', ({ status }) => {
    if (status === 'error') onError?.();
  });
  // A texture view takes part in the fade of a modal; the default surface view does not.
  return (
    <VideoView
      player={player}
      nativeControls={controls}
      contentFit="contain"
      surfaceType="textureView"
      style={style}
    />
  );
}
