import { View } from 'react-native';
import type { VideoViewProps } from './types';

/** Plays nothing. A test finds it by the id "video", reads its props and can fire its `error` event. */
export const VideoView = (props: VideoViewProps) => <View testID="video" {...props} />;
