/*
 * Draws a select field and keeps no selection itself: the text comes in as a prop, and presses and
 * clears go out through callbacks. The surrounding box supplies the size, background and clear
 * button, and the inner button fills the rest.
 */
import { Pressable, StyleSheet } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import { useKitTheme } from '../theme/useKitTheme';
import { FieldBox, type FieldLook, fieldSizes } from './FieldBox';

export interface SelectFieldLook extends FieldLook {
  placeholder?: string;
  /** False hides the clear button. */
  showClear?: boolean;
  showArrow?: boolean;
}

interface BaseSelectFormProps extends SelectFieldLook {
  /** The text shown. */
  value?: string;
  onPress?(): void;
  onClear?(): void;
}

/** The pressable field that every select control renders. */
export function BaseSelectForm(props: BaseSelectFormProps) {
  const { value, placeholder, showClear = true, showArrow, size = 'medium', onPress, onClear } = props;
  const { colors } = useKitTheme();
  // An empty text counts as no value, so '' shows the placeholder in its color and no clear
  // button.
  const color = value ? colors.primaryInfoColor : colors.placeholderColor;
  // The press handler is wrapped so that `onPress` is called without the press event.
  return (
    <FieldBox
      size={size}
      backgroundColor={props.backgroundColor}
      style={props.style}
      onClear={value && showClear ? onClear : undefined}
    >
      <Pressable role="button" style={styles.button} onPress={() => onPress?.()}>
        <EText numberOfLines={1} style={[styles.text, { color, fontSize: fieldSizes[size].fontSize }]}>
          {value || placeholder}
        </EText>
        {showArrow && <IconFont name="youjiantou" size={18} color="#CCCCCC" />}
      </Pressable>
    </FieldBox>
  );
}

const styles = StyleSheet.create({
  button: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  text: { flex: 1 },
});
