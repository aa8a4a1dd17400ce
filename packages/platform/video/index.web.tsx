import { View } from 'react-native';
import type { VideoViewProps } from './types';

const FILL = { width: '100%', height: '100%', objectFit: 'contain' } as const;

export function VideoView({ uri, loop, controls, style, onError }: VideoViewProps) {
  return (
    <View style={style}>
      {/* biome-ignore lint/a11y/useMediaCaption: the service has no captions for its videos */}
      <video src={uri} loop={loop} controls={controls} autoPlay playsInline style={FILL} onError={onError} />
    </View>
  );
}
