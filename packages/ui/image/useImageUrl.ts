import { DOC_URL_SEP } from '@client/contract/documents';
import { useState } from 'react';

/** A bundled image or a URL. Alternative URLs for the same image are joined by "$$". */
export type ImageSource = number | string | { uri?: string } | null;

/** The first of the source's URLs that has not failed. `tryNext` returns false if there is no other one. */
export function useImageUrl(source: ImageSource | undefined) {
  const address = typeof source === 'number' ? undefined : typeof source === 'string' ? source : source?.uri;
  const [failed, setFailed] = useState({ address, count: 0 });
  const tries = failed.address === address ? failed.count : 0;
  const alternatives = address?.split(DOC_URL_SEP) ?? [];
  return {
    url: alternatives[tries],
    tryNext() {
      const hasNext = tries + 1 < alternatives.length;
      if (hasNext) setFailed({ address, count: tries + 1 });
      return hasNext;
    },
  };
}
