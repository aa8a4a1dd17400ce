/*
 * Provides the rows of a form: one that opens something, one that picks from a list and one for
 * typing. The picking row is the opening row with an action sheet behind it, so both look alike.
 * No row keeps a value of its own; the caller passes the value in and hears of changes through
 * callbacks.
 */
import { i18n } from '@client/base/i18n/i18n';
import { useStyles, useTheme } from '@client/base/theme/theme';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput, type ETextInputProps } from '@client/vek-component/text/ETextInput';
import { Pressable, View } from 'react-native';
import { getListStyles } from '../scan-screen/listStyles';
import { getAddStyles } from './addStyles';

export function LinkRow({ label, value, onPress }: { label: string; value?: string; onPress(): void }) {
  const list = useStyles(getListStyles);
  const styles = useStyles(getAddStyles);
  const { colors } = useTheme();
  return (
    <Pressable role="button" style={list.row} onPress={onPress}>
      <EText style={[list.name, styles.label]}>{label}</EText>
      <EText style={styles.value}>{value}</EText>
      <IconFont name="open" size={18} color={colors.tertiaryInfoColor} />
    </Pressable>
  );
}

interface ChoiceRowProps<Key> {
  label: string;
  value?: string;
  choices: readonly { key: Key; name: string }[];
  onChoose(key: Key): void;
}

/** A value that is chosen in an action sheet. */
export function ChoiceRow<Key>({ label, value, choices, onChoose }: ChoiceRowProps<Key>) {
  // The sheet answers with a position, which is mapped back to a key: with keys a and b, index 1
  // chooses b. An index outside the list chooses nothing.
  const offer = () =>
    actionSheet.showActionSheetWithOptions(
      { title: label, options: choices.map(({ name }) => name), cancelText: i18n.t('cancel') },
      (index) => choices[index] && onChoose(choices[index].key),
    );
  return <LinkRow label={label} value={value} onPress={offer} />;
}

/**
 * Props spread after the defaults win, so a caller can raise `maxLength` above 30. `style` comes
 * after the spread, so a caller's style has no effect.
 */
export function InputRow({ label, ...input }: ETextInputProps & { label: string }) {
  const list = useStyles(getListStyles);
  const styles = useStyles(getAddStyles);
  return (
    <View style={list.row}>
      <EText style={[list.name, styles.label]}>{label}</EText>
      <ETextInput
        aria-label={label}
        autoCapitalize="none"
        autoCorrect={false}
        maxLength={30}
        {...input}
        style={[styles.value, styles.input]}
      />
    </View>
  );
}
