import { type PropsWithChildren, useEffect } from 'react';
import { isStrayTap } from './doubleTap';

function onClick(event: MouseEvent) {
  const isFromPointer = event.isTrusted && event.detail > 0;
  if (!isFromPointer || !isStrayTap({ x: event.clientX, y: event.clientY, time: event.timeStamp })) return;
  event.stopPropagation();
  event.preventDefault();
}

/** In a browser a press is the click event, which the responder system cannot intercept. */
export function DoubleTapGuard({ children }: PropsWithChildren) {
  useEffect(() => {
    addEventListener('click', onClick, true);
    return () => removeEventListener('click', onClick, true);
  }, []);
  return children;
}
