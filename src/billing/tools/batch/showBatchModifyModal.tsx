/*
 * Slides up the batch editor, which a tap on the mask does not close. `onClose` follows the
 * spread, so it overrides one in `params`.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { BatchModifyModal } from './BatchModifyModal';
import type { BatchParams } from './ModifyPriceModalStore';

export function showBatchModifyModal(params: BatchParams): void {
  const sheet = slideModal.show(<BatchModifyModal {...params} onClose={() => sheet.hide()} />, {
    maskClosable: false,
    containerStyle: sheetColumn,
  });
}
