import { backKeyListeners } from './backKeyListeners';

const pressOnEscape = (event: KeyboardEvent) => {
  if (event.key === 'Escape' && !event.defaultPrevented && backKeyListeners.press()) event.preventDefault();
};

/** In a browser, Escape and the history's back button act as the back key. */
export function onBackKey(listener: () => boolean): () => void {
  // Adding the same listener again is a no-op.
  document.addEventListener('keydown', pressOnEscape);
  return backKeyListeners.add(listener);
}
