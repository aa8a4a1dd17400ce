/*
 * Draws the editable value as two layers, a text and an input on top of it, and shows one of them
 * depending on the focus. Both stay mounted, so the transparent input still takes the press that
 * focuses it, while the text below gives the field its height. Text, focus and handlers come from
 * the checked input passed in.
 */
import type { Theme } from '@client/base/theme/theme';
import { useStyles } from '@client/base/theme/theme';
import { withoutColon } from '@client/base/util/appUtils';
import { type StyleProp, StyleSheet, type TextInputProps, type TextStyle, View } from 'react-native';
import { EText } from '../text/EText';
import { ETextInput, type ETextInputProps } from '../text/ETextInput';
import type { CheckedInput, CheckedInputOptions } from './useCheckedInput';

/** Props passed through to the text input. */
export type PlainInputProps = Omit<
  ETextInputProps,
  keyof CheckedInput['inputProps'] | keyof CheckedInputOptions | 'style' | 'ref' | 'inputRef'
>;

interface ValueInputProps extends PlainInputProps {
  input: CheckedInput;
  /**
   * Declared again because `PlainInputProps` leaves out all options of the checked input, and the
   * text input still needs this one.
   */
  keyboardType?: TextInputProps['keyboardType'];
  textStyle?: StyleProp<TextStyle>;
}

/**
 * The input of a form row. While unfocused it is replaced by plain text, which can be ellipsised and sets the
 * row's height.
 */
export function ValueInput({ input, textStyle, multiline = false, ...props }: ValueInputProps) {
  const styles = useStyles(getStyles);
  const { isFocused, text } = input;
  const placeholder = withoutColon(props.placeholder);
  // The single space keeps one line of height when there is neither text nor placeholder.
  // `inputProps` comes after the caller's props so that the checks can't be bypassed.
  return (
    <View style={[styles.field, isFocused && styles.inUse]}>
      <EText
        accessible={false}
        numberOfLines={multiline ? undefined : 1}
        style={[styles.text, textStyle, !text && styles.placeholder, isFocused && styles.unseen]}
      >
        {text || placeholder || ' '}
      </EText>
      <ETextInput
        {...props}
        placeholder={placeholder}
        multiline={multiline}
        {...input.inputProps}
        inputRef={input.field}
        style={[styles.text, textStyle, styles.input, !isFocused && styles.unseen]}
      />
    </View>
  );
}

/**
 * The border is there from the start but transparent, so focusing colours it without moving the
 * content.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    field: {
      flex: 1,
      minHeight: 44,
      justifyContent: 'center',
      borderBottomWidth: 1,
      borderColor: colors.transparent,
    },
    inUse: { borderColor: colors.primaryThemeColor },
    text: { paddingVertical: 10, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    placeholder: { color: colors.placeholderColor },
    input: {
      position: 'absolute',
      top: 0,
      right: 0,
      bottom: 0,
      left: 0,
      textAlignVertical: 'center',
      outlineWidth: 0,
      outlineStyle: 'solid',
    },
    unseen: { opacity: 0 },
  });
