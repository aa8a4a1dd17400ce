import { type RefObject, useEffect, useState } from 'react';
import type { View } from 'react-native';
import type { Layer } from './layers';

const CONTROLS = 'a[href], button, input, textarea, select, iframe, [tabindex]';

/** The layers that hold the focus, the topmost last. */
const traps: HTMLElement[] = [];

function tabStopsIn(root: HTMLElement): HTMLElement[] {
  return [...root.querySelectorAll<HTMLElement>(CONTROLS)].filter(
    (control) =>
      control.tabIndex >= 0 && !control.matches(':disabled') && control.getClientRects().length > 0,
  );
}

/** Wraps Tab around at both ends of the topmost layer. */
function holdTab(event: KeyboardEvent) {
  const root = traps.at(-1);
  if (event.key !== 'Tab' || !root) return;
  const stops = event.shiftKey ? tabStopsIn(root).reverse() : tabStopsIn(root);
  const focused = document.activeElement;
  if (focused !== root && root.contains(focused) && focused !== stops.at(-1)) return;
  event.preventDefault();
  stops[0]?.focus();
}

/** Enter presses a message's only button. The press that has opened the message may still repeat. */
function pressOnlyButton(event: KeyboardEvent) {
  const { currentTarget: root, target } = event;
  if (event.key !== 'Enter' || event.repeat || target !== root || !(root instanceof HTMLElement)) return;
  const [button, ...others] = tabStopsIn(root);
  if (button && !others.length) button.click();
}

/** Moves the keyboard focus into a layer, holds it there, and gives it back when the layer closes. */
export function useFocusTrap(view: RefObject<View | null>, { kind, leaving, leavesFocus }: Layer): void {
  // Read before the layer is in the document: a field in it may take the focus on mount.
  const [opener] = useState(() => document.activeElement);
  const isActive = kind !== 'notice' && !leavesFocus && !leaving;

  useEffect(() => {
    const root: unknown = view.current;
    if (!isActive || !(root instanceof HTMLElement)) return;
    traps.push(root);
    // In the capture phase, because text fields stop their key events.
    document.addEventListener('keydown', holdTab, true);
    if (kind === 'dialog') root.addEventListener('keydown', pressOnlyButton);
    root.tabIndex = -1;
    root.style.outline = 'none';
    if (!root.contains(document.activeElement)) root.focus({ preventScroll: true });
    return () => {
      traps.splice(traps.indexOf(root), 1);
      root.removeEventListener('keydown', pressOnlyButton);
      const focused = document.activeElement;
      const isMovedOn = focused !== document.body && !root.contains(focused);
      if (!isMovedOn && opener instanceof HTMLElement) opener.focus({ preventScroll: true });
    };
  }, [view, isActive, kind, opener]);
}
