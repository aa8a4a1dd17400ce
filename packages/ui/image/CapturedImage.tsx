import { Image, type ImageStyle, type StyleProp } from 'react-native';
import { type ImageSource, useImageUrl } from './useImageUrl';

export interface CapturedImageProps {
  source: ImageSource;
  style?: StyleProp<ImageStyle>;
  /** "cover" by default. */
  contentFit?: 'contain' | 'cover';
  testID?: string;
  onLoad?(): void;
  onError?(event: { error: string }): void;
}

/** An image in a view that is captured. Android can't draw the hardware bitmaps of `KWImage` into a file. */
export function CapturedImage({ source, contentFit, onLoad, onError, ...props }: CapturedImageProps) {
  const { url, tryNext } = useImageUrl(source);
  return (
    <Image
      {...props}
      source={typeof source === 'number' ? source : { uri: url }}
      resizeMode={contentFit ?? 'cover'}
      // Camera photos in full size can exhaust the memory.
      resizeMethod="resize"
      fadeDuration={0}
      onLoad={() => onLoad?.()}
      onError={({ nativeEvent }) => {
        if (!tryNext()) onError?.(nativeEvent);
      }}
    />
  );
}
