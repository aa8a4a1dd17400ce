import { modalPortal } from '@client/base/dialogs/modalPortal';
import { ImageBrowser } from './ImageBrowser';
import type { ImageBrowserParams } from './media';

/** The picture browser as content of a modal. */
export function ImageBrowserModalScreen(props: ImageBrowserParams) {
  return <ImageBrowser {...props} onBack={() => modalPortal.hide()} />;
}
