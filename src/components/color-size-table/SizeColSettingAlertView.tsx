/*
 * Lists the statistics as checkboxes and keeps the choice in local state until it is confirmed, so
 * cancelling leaves the host's keys as they were. It does not close itself: the host has to do
 * that in both callbacks.
 */
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface SizeColSettingAlertViewProps {
  rowData: readonly { name: string; key: string }[];
  /**
   * Read at mounting only; a later change does not reach the open dialog. Keys that `rowData`
   * lacks have no checkbox and are dropped on confirming.
   */
  defaultCheckKey: readonly string[];
  onCanel(): void;
  /** Receives at least one key, in the order of `rowData`. */
  onConfirm(keys: string[]): void;
}

/** The dialog in which the user chooses the statistics of the stock tables. */
export function SizeColSettingAlertView({
  rowData,
  defaultCheckKey,
  onCanel,
  onConfirm,
}: SizeColSettingAlertViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const [checked, setChecked] = useState(defaultCheckKey);

  // Makes a new array each time, because the state starts as the host's own array and React needs
  // a new reference to render. Added keys go to the end, in the order of the presses.
  const toggle = (key: string) =>
    setChecked(checked.includes(key) ? checked.filter((other) => other !== key) : [...checked, key]);

  function confirm() {
    // Filtering `rowData` restores its order: with rows a, b, c and the presses c, a, the result
    // is a, c.
    const keys = rowData.map(({ key }) => key).filter((key) => checked.includes(key));
    // With nothing checked the host is not called, so the dialog stays open for another try.
    if (keys.length) onConfirm(keys);
    else toast.show(t('chooseAtLeastOneColumn'));
  }

  return (
    <View style={styles.box}>
      <EText role="heading" style={styles.title}>
        {t('chooseFigures')}
      </EText>
      <View style={styles.items}>
        {rowData.map(({ name, key }) => (
          <Pressable
            key={key}
            role="checkbox"
            aria-checked={checked.includes(key)}
            style={styles.item}
            onPress={() => toggle(key)}
          >
            <CheckBox checked={checked.includes(key)} />
            <EText style={styles.name}>{name}</EText>
          </Pressable>
        ))}
      </View>
      <ButtonRow
        buttons={[
          { text: t('cancel'), onPress: onCanel },
          { text: t('confirmButton'), kind: 'main', onPress: confirm },
        ]}
      />
    </View>
  );
}

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    box: {
      width: 300,
      padding: 12,
      gap: 8,
      borderRadius: radius.radiusModal,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: {
      paddingVertical: 6,
      fontSize: fonts.sizeHeading,
      fontWeight: '700',
      textAlign: 'center',
      color: colors.primaryInfoColor,
    },
    items: { flexDirection: 'row', flexWrap: 'wrap' },
    item: {
      width: '50%',
      minHeight: 44,
      paddingRight: 4,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
    },
    name: { flex: 1, fontSize: fonts.font14, color: colors.primaryInfoColor },
  });
