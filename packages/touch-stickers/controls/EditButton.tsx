/*
 * Shows a hint with an arrow as one button and leaves the press to the caller.
 */
import { EText } from '@client/vek-component/text/EText';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { ThrottleButton } from './ThrottleButton';

/** Invites to add and sort functions. */
export function EditButton({ onPress }: { onPress(): void }) {
  // The looks come from the details group but the text from the sort constants, so a host changes
  // them in two places.
  const { details } = useTouchStickerThemedStyle();
  const { sort } = useTouchStickerConstant();
  return (
    <ThrottleButton style={details.editButton} onPress={onPress}>
      <EText style={details.editButtonText}>{sort.functionAddOrSortTips}</EText>
      <EText style={details.editButtonText}>›</EText>
    </ThrottleButton>
  );
}
