/*
 * Places a title between a cancel and a confirm button, both throttled. Cancel goes back through
 * the package navigation without telling the caller, while confirm only runs the caller's handler.
 */
import { EText } from '@client/vek-component/text/EText';
import { View } from 'react-native';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { usePackageNavigation } from '../usePackageNavigation';
import { ThrottleButton } from './ThrottleButton';

/** The header of a selection sheet: cancel, title and confirm. */
export function SheetHeader({ title, onConfirm }: { title: string; onConfirm(): void }) {
  const { sheet } = useTouchStickerThemedStyle().common;
  const { common } = useTouchStickerConstant();
  // Used by cancel alone. A confirm handler that should also close the sheet has to navigate
  // itself, after it has taken over the selection.
  const navigation = usePackageNavigation();
  return (
    <View style={sheet.header}>
      <ThrottleButton hitSlop={10} onPress={() => navigation.goBack()}>
        <EText style={sheet.cancel}>{common.cancelBtnTitle}</EText>
      </ThrottleButton>
      <EText role="heading" numberOfLines={2} style={sheet.title}>
        {title}
      </EText>
      <ThrottleButton hitSlop={10} onPress={onConfirm}>
        <EText style={sheet.confirm}>{common.confirmBtnTitle}</EText>
      </ThrottleButton>
    </View>
  );
}
