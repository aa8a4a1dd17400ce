import { DOC_URL_SEP } from '@client/contract/documents';
import { Image, type ImageProps } from 'expo-image';
import { useState } from 'react';

export interface KWImageProps extends Omit<ImageProps, 'source'> {
  /** A bundled image or a URL. Alternative URLs for the same image are joined by "$$". */
  source?: number | string | { uri?: string } | null;
}

/**
 * An image that is decoded off the main thread and at its display size, so that lists of camera photos scroll
 * smoothly on a cheap phone.
 */
export function KWImage({ source, onError, ...props }: KWImageProps) {
  const address = typeof source === 'number' ? undefined : typeof source === 'string' ? source : source?.uri;
  const [failed, setFailed] = useState({ address, count: 0 });
  const tries = failed.address === address ? failed.count : 0;
  const alternatives = address?.split(DOC_URL_SEP) ?? [];
  const uri = alternatives[tries];
  return (
    <Image
      recyclingKey={uri}
      // Decorative unless the caller labels it.
      accessibilityLabel=""
      {...props}
      source={typeof source === 'number' ? source : uri ? { uri } : null}
      onError={(event) => {
        if (tries + 1 < alternatives.length) setFailed({ address, count: tries + 1 });
        else onError?.(event);
      }}
    />
  );
}
