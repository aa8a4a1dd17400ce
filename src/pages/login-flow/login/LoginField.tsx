/*
 * Provides the underlined text row of the login forms and the small icon button that fits at its
 * end. The row tracks its own focus to colour the underline, while the text itself is controlled
 * by the caller through the usual input props.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { type ReactNode, type Ref, useState } from 'react';
import { Pressable, StyleSheet, type TextInput, type TextInputProps, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * Input props not named here pass through to the text input.
 */
interface LoginFieldProps extends TextInputProps {
  inputRef?: Ref<TextInput>;
  /** Shown before the text. */
  lead?: string;
  /** Shown at the right end. */
  action?: ReactNode;
}

/**
 * The caller's props are spread first, so a `style`, `autoCapitalize`, `autoCorrect`, `onFocus` or
 * `onBlur` passed in is overridden. The placeholder doubles as the accessibility label, which
 * remains once text hides it.
 */
export function LoginField({ inputRef, lead, action, placeholder, ...input }: LoginFieldProps) {
  const styles = useStyles(getStyles);
  const [isInUse, setInUse] = useState(false);
  return (
    <View style={[styles.row, isInUse && styles.inUse]}>
      {lead && <EText style={styles.lead}>{lead}</EText>}
      <ETextInput
        {...input}
        inputRef={inputRef}
        placeholder={placeholder}
        accessibilityLabel={placeholder}
        style={styles.input}
        autoCapitalize="none"
        autoCorrect={false}
        onFocus={() => setInUse(true)}
        onBlur={() => setInUse(false)}
      />
      {action}
    </View>
  );
}

interface FieldIconProps {
  name: 'eye' | 'close';
  label: string;
  /**
   * Changes only the colour; the caller has to put the state into words in `label` if needed.
   */
  isOn?: boolean;
  onPress(): void;
}

export function FieldIcon({ name, label, isOn, onPress }: FieldIconProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      // Tab leads from a field that can be cleared to the next one.
      tabIndex={name === 'close' ? -1 : undefined}
      style={styles.icon}
      onPress={onPress}
    >
      <IconFont
        name={name}
        size={name === 'eye' ? 22 : 18}
        color={isOn ? colors.navKeyInfoColor : colors.secondaryInfoColor}
      />
    </Pressable>
  );
}

/**
 * The icon's touch area of 44 is larger than its glyph. An eye of 22 has 11 points of space beside
 * it, and the margin of -10 brings it to 1 point from the row's end.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 52,
      flexDirection: 'row',
      alignItems: 'center',
      borderBottomWidth: 1,
      borderBottomColor: colors.divideLineColor,
    },
    inUse: { borderBottomColor: colors.primaryThemeColor },
    input: {
      flex: 1,
      minWidth: 0,
      minHeight: 48,
      paddingVertical: 0,
      paddingHorizontal: 0,
      fontSize: fonts.sizeHeading,
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
      // The underline already shows the focus.
      outlineWidth: 0,
    },
    lead: { marginRight: 12, fontSize: fonts.sizeHeading, color: colors.secondaryInfoColor },
    icon: { width: 44, height: 44, marginRight: -10, alignItems: 'center', justifyContent: 'center' },
  });
