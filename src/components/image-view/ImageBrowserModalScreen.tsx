import type { ImageBrowserParams } from './media';

/** The picture browser as content of a modal. */
export function ImageBrowserModalScreen(_: ImageBrowserParams): never {
  throw new Error('ImageBrowserModalScreen is not written yet');
}
