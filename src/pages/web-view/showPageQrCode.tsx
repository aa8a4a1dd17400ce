import { modalPortal } from '@client/base/dialogs/modalPortal';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { CODE_SIZE, CodeDialog } from '@/components/code-dialog/CodeDialog';

/** Shows a web page's link as a code for the chat app to scan. */
export function showPageQrCode(url: string, title: string): void {
  const picture = <KWQRCodeImage value={url} size={CODE_SIZE} />;
  modalPortal.show(<CodeDialog title={title} picture={picture} onClose={modalPortal.hide} />, {
    unique: true,
  });
}
