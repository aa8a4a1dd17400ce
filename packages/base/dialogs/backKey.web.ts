import { backKeyListeners } from './backKeyListeners';

const pressOnEscape = (event: KeyboardEvent) => {
  if (event.key === 'Escape' && !event.isComposing && backKeyListeners.press()) event.preventDefault();
};

/** In a browser, Escape and the history's back button act as the back key. */
export function onBackKey(listener: () => boolean): () => void {
  // Adding the same listener again is a no-op.
  // In the capture phase, because text fields stop their key events.
  document.addEventListener('keydown', pressOnEscape, true);
  return backKeyListeners.add(listener);
}
