/*
 * Shows the current choice, or a hint when there is none, in a row that asks the caller to open a
 * picker. It keeps no state: the caller owns the value and changes it in answer to the select and
 * clear callbacks.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, type StyleProp, View, type ViewStyle } from 'react-native';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';

interface SelectionButtonProps {
  /**
   * Undefined and an empty string both count as no choice: the hint appears and the clear button
   * is left out.
   */
  value?: string;
  onSelect(): void;
  /**
   * The clear button lies beside the row's pressable, not inside it, so pressing it does not
   * select as well.
   */
  onClear(): void;
  style?: StyleProp<ViewStyle>;
}

/** A row that shows a choice and opens its picker. */
export function SelectionButton({ value, onSelect, onClear, style }: SelectionButtonProps) {
  const { bind } = useTouchStickerThemedStyle();
  const { common } = useTouchStickerConstant();
  return (
    <View style={style}>
      <Pressable role="button" style={bind.selection} onPress={onSelect}>
        <EText numberOfLines={1} style={value ? bind.selectionText : bind.selectionHint}>
          {value || common.selectionHint}
        </EText>
        <IconFont name="youjiantou" size={16} color={bind.selectionHint.color} />
      </Pressable>
      {value ? (
        <Pressable
          role="button"
          aria-label={common.deleteBtnTitle}
          hitSlop={8}
          style={bind.clear}
          onPress={onClear}
        >
          <IconFont name="close" size={16} color={bind.selectionHint.color} />
        </Pressable>
      ) : null}
    </View>
  );
}
