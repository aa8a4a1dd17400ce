import type { StyleProp, ViewStyle } from 'react-native';

/** A view that starts playing at once and fits the video inside its box. */
export interface VideoViewProps {
  /** A web URL or a local file URI. */
  uri: string;
  loop?: boolean;
  /** Shows the system's playback controls. */
  controls?: boolean;
  style?: StyleProp<ViewStyle>;
  /** The video could not be loaded or decoded. */
  onError?(): void;
}
