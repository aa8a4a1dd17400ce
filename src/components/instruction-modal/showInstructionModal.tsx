import { slideModal } from '@client/base/dialogs/slideModal';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { InstructionSheet, type InstructionSheetProps } from './InstructionSheet';

/** Explains a page or a setting in sections of text and images. */
export function showInstructionModal(instructions: Omit<InstructionSheetProps, 'onClose'>): void {
  const sheet = slideModal.show(<InstructionSheet {...instructions} onClose={() => sheet.hide()} />, {
    containerStyle: sheetColumn,
  });
}
