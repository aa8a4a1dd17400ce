import { Image, type ImageProps } from 'expo-image';
import { type ImageSource, useImageUrl } from './useImageUrl';

export interface KWImageProps extends Omit<ImageProps, 'source'> {
  source?: ImageSource;
}

/**
 * An image that is decoded off the main thread and at its display size, so that lists of camera photos scroll
 * smoothly on a cheap phone. Use `CapturedImage` in a view that is captured.
 */
export function KWImage({ source, onError, ...props }: KWImageProps) {
  const { url, tryNext } = useImageUrl(source);
  return (
    <Image
      recyclingKey={url}
      // Decorative unless the caller labels it.
      accessibilityLabel=""
      {...props}
      source={typeof source === 'number' ? source : url ? { uri: url } : null}
      onError={(event) => {
        if (!tryNext()) onError?.(event);
      }}
    />
  );
}
