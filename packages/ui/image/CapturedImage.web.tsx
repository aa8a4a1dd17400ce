import type { CapturedImageProps } from './CapturedImage';
import { KWImage } from './KWImage';

/** A browser would not load an image that lies far outside the screen. */
export function CapturedImage(props: CapturedImageProps) {
  return <KWImage {...props} loading="eager" />;
}
