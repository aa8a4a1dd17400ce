/*
 * Slides up the tool sheet for one bill. A tap on the mask does not close it; the sheet closes
 * through `onClose`, which hides this same instance.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { BillToolAlert } from './BillToolAlert';

export function showBillToolAlert({ billFormStore }: { billFormStore: CoreBillFormStore }): void {
  const sheet = slideModal.show(
    <BillToolAlert billFormStore={billFormStore} onClose={() => sheet.hide()} />,
    {
      maskClosable: false,
      containerStyle: sheetColumn,
    },
  );
}
