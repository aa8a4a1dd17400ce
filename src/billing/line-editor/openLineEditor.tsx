import { modalPortal } from '@client/base/dialogs/modalPortal';
import { detail_reset } from '@/core/navigation/masterDetailNav';
import type { SkuEditParams } from './SkuEditParams';
import { SkuEditModal } from './SkuEditView';

/** Opens the line editor as a page or, with `model` "tablet", in a modal over the bill. */
export function openLineEditor(params: SkuEditParams): void {
  if (params.model !== 'tablet') {
    detail_reset('SkuEditView', params);
    return;
  }
  const modal = modalPortal.show(<SkuEditModal params={params} onClose={() => modal.hide()} />, {
    maskClosable: false,
  });
}
