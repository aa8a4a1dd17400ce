import { i18n } from '@client/base/i18n/i18n';
import { isScreenKeyboardOpen } from '@client/base/window/pageSize';
import { selectText } from '@client/platform/keyboard';
import { useComposedText } from '@client/platform/keyboard/useComposedText';
import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextInput,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';
import { IconFont } from '../icon/IconFont';
import { isWaitingForScans } from '../scan/scanChannel';
import { EText } from '../text/EText';
import { ETextInput } from '../text/ETextInput';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';

interface SearchInputProps {
  value?: string;
  placeholder?: string;
  onChange?(text: string): void;
  /** Replaces the clear button's default, which reports an empty text. */
  onClear?(): void;
  /** Shows the text without an input. It can still be cleared. */
  disabled?: boolean;
  inputProps?: TextInputProps;
  inputRef?: Ref<TextInput>;
  /** Replaces the search icon. */
  headNode?: ReactNode;
  tailNode?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

export function SearchInput(props: SearchInputProps) {
  const { value = '', placeholder, onChange, onClear = () => onChange?.(''), disabled, inputProps } = props;
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  const input = useRef<TextInput>(null);
  const typing = useComposedText(value, onChange);
  useImperativeHandle<TextInput | null, TextInput | null>(props.inputRef, () => input.current);

  /** Keeps the focus for the next search or scan, unless an on-screen keyboard covers the results. */
  const submit: TextInputProps['onSubmitEditing'] = (event) => {
    inputProps?.onSubmitEditing?.(event);
    if (isScreenKeyboardOpen() || isWaitingForScans()) input.current?.blur();
    else if (input.current?.isFocused()) selectText(input.current, value);
  };

  return (
    <View style={[styles.field, props.style]}>
      {props.headNode ?? <IconFont name="search" size={18} color={colors.placeholderColor} />}
      {disabled ? (
        <EText numberOfLines={1} style={[styles.input, !value && { color: colors.placeholderColor }]}>
          {value || placeholder}
        </EText>
      ) : (
        <ETextInput
          inputRef={input}
          role="searchbox"
          placeholder={placeholder}
          returnKeyType="done"
          autoCorrect={false}
          // The next search, or the next scanned code, takes the place of the last one.
          selectTextOnFocus
          style={styles.input}
          {...inputProps}
          {...typing}
          submitBehavior="submit"
          // The same for React Native for Web.
          blurOnSubmit={false}
          onSubmitEditing={submit}
        />
      )}
      {typing.value !== '' && (
        <Pressable
          role="button"
          aria-label={i18n.t('clear')}
          tabIndex={-1}
          hitSlop={12}
          onPress={() => onClear()}
        >
          <IconFont name="close" size={16} color={colors.secondaryInfoColor} />
        </Pressable>
      )}
      {props.tailNode}
    </View>
  );
}

const getStyles = ({ colors, fonts, radius, fontFunScaling }: KitTheme) =>
  StyleSheet.create({
    field: {
      minHeight: fontFunScaling(36),
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      paddingHorizontal: 10,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    input: { flex: 1, minWidth: 0, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
