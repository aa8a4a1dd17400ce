/*
 * Shows an edit icon and a text input whose text belongs to the caller. Each change is handed to
 * the callback, and the new text stays only if the caller stores it and passes it back as the
 * value.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface NoteFieldProps {
  value: string;
  /** Absent for a note that can't be changed. */
  onChangeText?(text: string): void;
  testID?: string;
}

/** The note that goes with a delivery, in the head of its goods. */
export function NoteField({ value, onChangeText, testID }: NoteFieldProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // The presence of the callback decides both whether typing is possible and which colour is used.
  // The style for fixed notes comes last in the list, so its colour replaces that of the input.
  return (
    <View style={styles.row}>
      <IconFont name="edit" size={14} color={colors.secondaryInfoColor} />
      <ETextInput
        value={value}
        editable={Boolean(onChangeText)}
        aria-label={t('remark')}
        placeholder={t('remark')}
        style={[styles.input, !onChangeText && styles.fixed]}
        testID={testID}
        onChangeText={onChangeText}
      />
    </View>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    input: { flex: 1, minHeight: 32, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    fixed: { color: colors.tertiaryInfoColor },
  });
