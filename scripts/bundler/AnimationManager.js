import { useState } from 'react';

/*
 * Replaces the transitions of expo-image between an image and the next one. They add an image only after its component
 * is rendered, and render it again when it has loaded. Our images have no transition.
 */
export default function AnimationManager({ children: [key, renderImage] }) {
  const [failed, setFailed] = useState();
  if (failed === key) return null;
  return <div key={key}>{renderImage({ onError: () => setFailed(key) })(undefined, undefined)}</div>;
}
