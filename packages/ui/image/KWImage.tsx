import { DOC_URL_SEP } from '@client/contract/documents';
import { Image, type ImageProps } from 'expo-image';
import { useState } from 'react';

export interface KWImageProps extends Omit<ImageProps, 'source'> {
  /** A picture of the client, or an address; several that hold the same picture are joined by "$$". */
  source?: number | string | { uri?: string } | null;
}

/**
 * A picture in a box. It is decoded off the main thread and at the size of its box, so that lists of camera pictures
 * scroll on a cheap phone.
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
      {...props}
      source={typeof source === 'number' ? source : uri ? { uri } : null}
      onError={(event) => {
        if (tries + 1 < alternatives.length) setFailed({ address, count: tries + 1 });
        else onError?.(event);
      }}
    />
  );
}
