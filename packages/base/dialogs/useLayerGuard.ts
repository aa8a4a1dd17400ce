import { useEffect, useState } from 'react';
import { useLatestCallback } from '../util/useLatestCallback';
import { layers } from './layers';

export const topLayerId = () => layers.staying.findLast(({ kind }) => kind !== 'notice')?.id;

/**
 * Has `ask` decide whether the user may close the layer that shows the component, by the back key or a tap on the mask.
 * Returns the layer's id.
 */
export function useLayerGuard(ask: (close: () => void) => void): number | undefined {
  const [ownId] = useState(topLayerId);
  const latest = useLatestCallback(ask);
  useEffect(() => (ownId === undefined ? undefined : layers.guard(ownId, latest)), [ownId, latest]);
  return ownId;
}
