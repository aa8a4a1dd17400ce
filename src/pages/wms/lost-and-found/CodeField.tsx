/*
 * Renders a controlled text field that tells single keystrokes apart from a complete code. Typing
 * goes through onChange as it happens, and onCode follows when the field is submitted or left. A
 * scan goes straight to onCode without onChange, so the parent has to put the scanned code into
 * value itself.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ClearButton } from '@/components/form-edit/cells/CellButtons';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { openScanner } from '@/core/scan/openScanner';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface CodeFieldProps {
  label: string;
  value: string;
  /** Rendered before the buttons. */
  state?: string;
  /**
   * Locks the input and the scan button and hides the clear button.
   */
  disabled?: boolean;
  onChange(text: string): void;
  /** A code was scanned, or typed to its end. */
  onCode(code: string): void;
}

/** A labelled text field for a code that is scanned or typed. */
export function CodeField(props: CodeFieldProps) {
  const { label, value, state, disabled, onChange, onCode } = props;
  const { t } = useTranslation();
  const row = useStyles(settingScreenStyles);
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  /** What has been typed since the last report. A scan may have replaced it. */
  const typed = useRef('');

  // Submitting can be followed by a blur, so the typed text is emptied before reporting, and the
  // second call finds nothing. The comparison drops text that the parent has replaced: if 'A1' was
  // typed and a scan then set 'B2', leaving the field reports nothing. Surrounding spaces are cut,
  // so ' A1 ' is reported as 'A1'.
  function endTyping() {
    const code = typed.current.trim();
    typed.current = '';
    if (code && code === value.trim()) onCode(code);
  }

  return (
    <View style={row.row}>
      <EText style={[row.label, styles.label]}>{label}</EText>
      <ETextInput
        aria-label={label}
        placeholder={t('_finder.enterCode')}
        value={value}
        editable={!disabled}
        autoCorrect={false}
        // The next scanned code takes the place of the last one.
        selectTextOnFocus
        returnKeyType="done"
        style={styles.input}
        onChangeText={(text) => {
          // Kept in a ref, so that a submit right after the last keystroke reads the newest text
          // without waiting for a render.
          typed.current = text;
          onChange(text);
        }}
        onBlur={endTyping}
        onSubmitEditing={endTyping}
      />
      {state ? <EText style={styles.state}>{state}</EText> : null}
      {value !== '' && !disabled && (
        <ClearButton
          slopX={6}
          onPress={() => {
            // Forgets the typed text together with the value, so a cleared code is not reported on
            // the next blur.
            typed.current = '';
            onChange('');
          }}
        />
      )}
      <Pressable
        role="button"
        aria-label={`${t('_scan.title')} ${label}`}
        disabled={disabled}
        style={styles.scan}
        onPress={() => openScanner(onCode)}
      >
        <IconFont name="scan" size={24} color={colors.navKeyInfoColor} />
      </Pressable>
    </View>
  );
}

/**
 * The input may shrink to nothing (minWidth 0), so a long code doesn't push the state text and the
 * buttons out of the row.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    label: { width: '28%' },
    input: { flex: 1, minWidth: 0, minHeight: 44, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    state: { fontSize: fonts.sizeAssist, color: colors.greenColor },
    scan: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  });
