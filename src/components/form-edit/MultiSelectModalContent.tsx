/*
 * Shows a sheet of options that can be checked and unchecked, and hands the checked ones over on
 * confirmation. The selection lives in local state that starts from `checkedItems`, so the caller
 * learns of changes only when the confirm button is pressed. Options are matched by `optionId`, so
 * a checked item may be a different object from its row's option. The cancel button hides the
 * sheet and drops the selection, while the confirm button only calls `onConfirm` and does not hide
 * the sheet itself.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type FormOption, optionId, optionName } from './formItem';

interface MultiSelectModalContentProps {
  title?: string;
  options: readonly FormOption[];
  checkedItems: readonly FormOption[];
  /** Called with the checked options, in the order in which they were checked. */
  onConfirm(checked: FormOption[]): void;
}

/** Sheet content with checkable options. */
export function MultiSelectModalContent(props: MultiSelectModalContentProps) {
  const { title, options, checkedItems, onConfirm } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { width } = useWindowDimensions();
  // A copy taken on the first render: passing other `checkedItems` later does not reset what the
  // user has checked.
  const [checked, setChecked] = useState([...checkedItems]);

  const isChecked = (option: FormOption) => checked.some((one) => optionId(one) === optionId(option));
  // Unchecking filters by id, and checking appends at the end, which gives `onConfirm` its order.
  // With [A, B] checked, a tap on A leaves [B], and another tap on A gives [B, A].
  const toggle = (option: FormOption) =>
    setChecked(
      isChecked(option) ? checked.filter((one) => optionId(one) !== optionId(option)) : [...checked, option],
    );

  return (
    <View style={[styles.panel, { width }]}>
      <View style={styles.header}>
        <EText numberOfLines={1} style={styles.title}>
          {title}
        </EText>
        <Pressable accessibilityRole="button" hitSlop={12} onPress={() => slideModal.hide()}>
          <EText style={styles.close}>{t('cancelButton')}</EText>
        </Pressable>
      </View>
      <DividerLineH />
      <ScrollView style={styles.list}>
        {options.map((option) => (
          <Pressable
            key={optionId(option)}
            accessibilityRole="checkbox"
            aria-checked={isChecked(option)}
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
            onPress={() => toggle(option)}
          >
            <CheckBox checked={isChecked(option)} />
            <EText style={styles.name}>{optionName(option)}</EText>
          </Pressable>
        ))}
      </ScrollView>
      <Button
        kind="main"
        text={t('confirmButton')}
        style={styles.confirm}
        onPress={() => onConfirm(checked)}
      />
    </View>
  );
}

/**
 * The list may shrink and is capped at 300 inside a panel of at most 400, so a long list scrolls
 * while the header and the confirm button stay in place.
 */
const getStyles = ({ colors, fonts, space, list }: Theme) =>
  StyleSheet.create({
    panel: { flexShrink: 1, maxHeight: 400, borderRadius: 8, backgroundColor: '#ffffff' },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      minHeight: 44,
      paddingHorizontal: space.hSpacingSm,
    },
    title: { flex: 1, fontSize: 17, fontWeight: 'bold', color: colors.primaryInfoColor },
    close: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    list: { flexGrow: 0, flexShrink: 1, maxHeight: 300 },
    row: {
      minHeight: list.listHeightSm,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
    },
    pressed: { backgroundColor: colors.primaryGroupBackgroundColor },
    name: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    confirm: { margin: space.hSpacingSm },
  });
