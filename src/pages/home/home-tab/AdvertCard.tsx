/*
 * Shows a web page in a rounded modal card, and closing the card hides the modal portal.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { WebView } from '@client/platform/web-view';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { useTheme } from '@/theme/useTheme';

/** A page of the service's market, shown once when the home page opens. */
export function AdvertCard({ url }: { url: string }) {
  const { width, height } = useWindowDimensions();
  const { radiusModal } = useTheme().radius;
  // Leaves a margin on small windows and stops growing on large ones: a 390 by 844 window gives a
  // card of 350 by 560.
  const size = { width: Math.min(width - 40, 420), height: Math.min(height - 160, 560) };
  return (
    <ModalWrap
      style={[size, { borderRadius: radiusModal, overflow: 'hidden' }]}
      showMenuSeparate={false}
      onClose={modalPortal.hide}
    >
      <WebView url={url} style={{ flex: 1 }} />
    </ModalWrap>
  );
}
