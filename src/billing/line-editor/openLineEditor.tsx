import { modalPortal } from '@client/base/dialogs/modalPortal';
import { openFromForm } from '../screen/openFromForm';
import type { SkuEditParams } from './SkuEditParams';
import { SkuEditModal } from './SkuEditView';

/** Opens the line editor as a page or, with `model` "tablet", in a modal over the bill. */
export function openLineEditor(params: SkuEditParams): void {
  if (params.model !== 'tablet') {
    openFromForm('SkuEditView', params);
    return;
  }
  const modal = modalPortal.show(<SkuEditModal params={params} onClose={() => modal.hide()} />, {
    maskClosable: false,
  });
}
