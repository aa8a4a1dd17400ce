import { backKeyListeners } from './backKeyListeners';

const pressOnEscape = (event: KeyboardEvent) => {
  if (event.key === 'Escape' && !event.defaultPrevented && backKeyListeners.press()) event.preventDefault();
};

/** A browser has no back key for dialogs; Escape and its own way back do the work. */
export function onBackKey(listener: () => boolean): () => void {
  // Adding it again changes nothing.
  document.addEventListener('keydown', pressOnEscape);
  return backKeyListeners.add(listener);
}
