import { useDuoTabActive } from '@client/base/window/duoActivity';
import { useEffect, useRef } from 'react';

export interface PausableForm {
  pauseTimer(): void;
  resumeTimer(): void;
}

/** A foldable device keeps hidden pages mounted: their draft timer rests meanwhile. */
export function useDuoBillTimerPause(store: PausableForm) {
  const isActive = useDuoTabActive();
  const wasInactive = useRef(false);
  useEffect(() => {
    if (!isActive) store.pauseTimer();
    else if (wasInactive.current) store.resumeTimer();
    wasInactive.current = !isActive;
  }, [store, isActive]);
}
