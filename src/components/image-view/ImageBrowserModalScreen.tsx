/*
 * Shows the image browser inside the modal portal, where going back hides the modal instead of
 * navigating.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { ImageBrowser } from './ImageBrowser';
import type { ImageBrowserParams } from './media';

/** The image browser as modal content. */
export function ImageBrowserModalScreen(props: ImageBrowserParams) {
  return <ImageBrowser {...props} onBack={() => modalPortal.hide()} />;
}
