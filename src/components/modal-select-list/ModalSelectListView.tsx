/*
 * Shows a card with rows to check, and hands the checked ones to `onConfirm`. The rows are taken
 * into state when the card mounts, and `press` changes only that state, so the caller learns of a
 * choice when `confirm` runs, and closing or cancelling drops it. `canBeEmpty` decides both
 * whether a press can uncheck a row and whether the confirm button is disabled while nothing is
 * checked.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { withFixFontSize } from '@/theme/deviceSize';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface SelectListRow<Data> {
  title: string;
  subTitle?: string;
  checked?: boolean;
  data: Data;
}

export interface ModalSelectListViewProps<Data> {
  title?: string;
  /**
   * With this, a press leaves the other rows as they are; without it, a press unchecks all the
   * others.
   */
  multipleSelect?: boolean;
  /** Nothing needs to be chosen, so a press on a checked row unchecks it. Always so with `multipleSelect`. */
  canBeEmpty?: boolean;
  datas: readonly SelectListRow<Data>[];
  /**
   * Gets the checked rows in list order, not in the order of the presses. A pressed row arrives as
   * a new object with the same `data`, so identify rows by `data`.
   */
  onConfirm(result: { items: SelectListRow<Data>[] }): void;
  onClose(): void;
}

export function ModalSelectListView<Data>(props: ModalSelectListViewProps<Data>) {
  const { title, multipleSelect, canBeEmpty = multipleSelect, onConfirm, onClose } = props;
  // Only the first render reads `datas`; a later change of the prop doesn't reach an open card.
  const [rows, setRows] = useState(props.datas);
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { width } = useWindowDimensions();
  const { t } = useTranslation();

  function press(pressed: number) {
    setRows(
      rows.map((row, index) => {
        // Where a choice is required, a press always checks, so pressing the checked row keeps it.
        // With `canBeEmpty` the press toggles: true becomes false, and a missing value becomes
        // true.
        if (index === pressed) return { ...row, checked: !canBeEmpty || !row.checked };
        return multipleSelect ? row : { ...row, checked: false };
      }),
    );
  }

  function confirm() {
    // The close call comes first, so it precedes anything that `onConfirm` opens.
    onClose();
    onConfirm({ items: rows.filter(({ checked }) => checked) });
  }

  return (
    <View style={[styles.card, { width: 0.85 * width }]}>
      <View style={styles.titleBar}>
        <EText numberOfLines={1} style={styles.title}>
          {title}
        </EText>
        <HeaderIcon name="close" label={t('close')} onPress={onClose} />
      </View>
      <DividerLineH />
      <ScrollView style={styles.list} persistentScrollbar>
        {rows.map((row, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the rows keep their order while the card is open
          <View key={index}>
            {index > 0 && <DividerLineH />}
            <Pressable
              accessibilityRole={multipleSelect ? 'checkbox' : 'radio'}
              accessibilityState={{ checked: row.checked ?? false }}
              style={styles.row}
              onPress={() => press(index)}
            >
              <View style={styles.texts}>
                <EText numberOfLines={2} style={styles.text}>
                  {row.title}
                </EText>
                {row.subTitle ? <EText style={styles.subTitle}>{row.subTitle}</EText> : null}
              </View>
              <IconFont
                name={row.checked ? 'checkboxChecked' : 'checkboxUncheck'}
                size={withFixFontSize(16)}
                color={
                  row.checked ? [colors.primaryThemeColor, colors.depthBgInfoColor] : colors.tertiaryInfoColor
                }
              />
            </Pressable>
          </View>
        ))}
      </ScrollView>
      <DividerLineH />
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: t('cancel'), onPress: onClose },
          {
            kind: 'main',
            text: t('confirm').trim(),
            disabled: !canBeEmpty && !rows.some(({ checked }) => checked),
            onPress: confirm,
          },
        ]}
      />
    </View>
  );
}

const getStyles = ({ colors, fonts, list, radius, space }: Theme) => {
  // The title bar, the rows and the card's limit share this height, so their proportions hold at
  // any font size. If it were 50 and the scaled 60 stayed 60, the card would end at 5.5 × 50 + 60
  // = 335, and the list would scroll in what the title and buttons leave.
  const rowHeight = withFixFontSize(list.listHeightMd);
  return StyleSheet.create({
    card: {
      // The title, 4.5 rows and the buttons. The cut-off row shows that the list scrolls.
      maxHeight: 5.5 * rowHeight + withFixFontSize(60),
      overflow: 'hidden',
      borderRadius: radius.radiusModal,
      backgroundColor: colors.primaryBackgroundColor,
    },
    titleBar: {
      height: rowHeight,
      flexDirection: 'row',
      alignItems: 'center',
      paddingLeft: space.hSpacingMd,
    },
    title: { flex: 1, fontSize: fonts.sizeHeading, fontWeight: '600', color: colors.primaryInfoColor },
    list: { flexGrow: 0, flexShrink: 1 },
    row: {
      minHeight: rowHeight,
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.hSpacingSm,
      paddingHorizontal: space.hSpacingMd,
      paddingVertical: 4,
    },
    texts: { flex: 1 },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    subTitle: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    buttons: { minHeight: 60, justifyContent: 'center', marginHorizontal: space.hSpacingSm },
  });
};
