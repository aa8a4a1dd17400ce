/*
 * Shows a title with an optional mark and help button, followed by an input or plain text. The
 * text under edit lives in useEditedText, which gets the value and the callback and returns the
 * props for the input.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { type StyleProp, type TextStyle, View } from 'react-native';
import {
  useTouchSticker,
  useTouchStickerConstant,
  useTouchStickerThemedStyle,
} from '../contract/useTouchSticker';
import { ThrottleButton } from './ThrottleButton';
import { useEditedText } from './useEditedText';

interface EditableViewProps {
  title: string;
  titleStyle?: StyleProp<TextStyle>;
  value?: string;
  /**
   * When false, the value is shown as text on one line, and an empty value shows nothing, not even
   * the placeholder.
   */
  editable?: boolean;
  /** Shows a mark before the title. */
  required?: boolean;
  /** The greatest number of characters. */
  limit?: number;
  /** A help text, opened by a button after the title. */
  tips?: string;
  /** Replaces the dialog with the help text. */
  onTipsClick?(): void;
  /** Called when an edit ends. */
  onValueChange?(text: string): void;
}

/** A labelled row with a one-line input. */
export function EditableView(props: EditableViewProps) {
  const { title, editable = true, required, limit, tips } = props;
  const { editableView } = useTouchStickerThemedStyle().common;
  const { common } = useTouchStickerConstant();
  const { Alert } = useTouchSticker().other;
  // Called for a row that is not editable too, because hooks must run in the same order on every
  // render.
  const input = useEditedText(props.value, props.onValueChange);
  // The caller's own handler wins over the dialog. The button appears only when tips has text, so
  // onTipsClick alone does not bring it up.
  const showTips = () =>
    props.onTipsClick ? props.onTipsClick() : Alert.alert({ title: common.tips, message: tips ?? '' });
  // The input's own props follow the spread, so they win over equal names from the hook.
  return (
    <View style={editableView.row}>
      {required && <EText style={editableView.required}>*</EText>}
      <EText style={[editableView.title, props.titleStyle]}>{title}</EText>
      {tips ? (
        <ThrottleButton aria-label={common.tips} hitSlop={10} onPress={showTips}>
          <IconFont name="shuoming" size={16} color={editableView.title.color} />
        </ThrottleButton>
      ) : null}
      {editable ? (
        <ETextInput
          {...input}
          aria-label={title}
          maxLength={limit}
          placeholder={common.placeholder}
          style={editableView.input}
        />
      ) : props.value ? (
        <EText numberOfLines={1} style={editableView.input}>
          {props.value}
        </EText>
      ) : null}
    </View>
  );
}
