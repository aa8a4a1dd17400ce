/*
 * Shows a remote image, or the default one if the address is missing or has failed to load.
 */
import { useState } from 'react';
import { Image, type ImageStyle, type ImageURISource, type StyleProp } from 'react-native';

interface DefImageProps {
  source?: { uri?: string };
  /** Shown while the image loads and if loading fails. */
  defaultSource: number | ImageURISource;
  style?: StyleProp<ImageStyle>;
}

export function DefImage({ source, defaultSource, style }: DefImageProps) {
  const uri = source?.uri;
  // Keeps the failed address instead of a flag, so a new `uri` is tried without a reset.
  const [failed, setFailed] = useState<string>();
  if (!uri || failed === uri) return <Image source={defaultSource} style={style} />;
  return (
    <Image source={{ uri }} defaultSource={defaultSource} style={style} onError={() => setFailed(uri)} />
  );
}
