import type { Emitter, EventHandler } from '@client/platform/Emitter';
import { useEffect, useLayoutEffect, useRef } from 'react';

/** Subscribes while the component is mounted. The latest `handler` is called, so it need not be memoised. */
export function useEvent<Events, Name extends keyof Events>(
  emitter: Emitter<Events>,
  name: Name,
  handler: EventHandler<Events[Name]>,
): void {
  const latest = useRef(handler);
  useLayoutEffect(() => {
    latest.current = handler;
  });
  useEffect(() => emitter.addListener(name, (payload) => latest.current(payload)).remove, [emitter, name]);
}
