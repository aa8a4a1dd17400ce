/*
 * Draws the foot bar of the bill panel: a "more" drop-down at the left and the buttons at the
 * right. It holds no state and takes no decision about the bill; a press on a button or an entry
 * hands its key to `onPress`, and the panel runs the action.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BillButton } from '../detail/billButtons';

/**
 * Both lists and `onPress` share `Key`, so the panel can look up an action directly with the key
 * it receives.
 */
interface PanelButtonsProps<Key> {
  btns: readonly BillButton<Key>[];
  /** The entries of the drop-down. */
  moreData: readonly BillButton<Key>[];
  onPress(key: Key): void;
}

export function PanelButtons<Key extends string>({ btns, moreData, onPress }: PanelButtonsProps<Key>) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // Comes after the hooks, as React needs the same hooks in each render. Without it, a bill that
  // allows no action would show an empty bar.
  if (!btns.length && !moreData.length) return null;
  // The drop-down reports an index, which is checked against `moreData` before its key is read.
  // Test ids contain the key: "print" gives `bill_detail_print_btn`.
  return (
    <FootBar>
      <View style={styles.bar}>
        {moreData.length > 0 && (
          <DropDownBase
            direction="up"
            options={moreData}
            renderRow={({ title }) => <EText style={[styles.text, styles.entry]}>{title}</EText>}
            renderSeparator={() => <DividerLineH />}
            dropdownStyle={styles.list}
            style={styles.more}
            testID="bill_detail_more_btn"
            onSelect={(index) => moreData[index] && onPress(moreData[index].key)}
          >
            <IconFont name="more" size={20} color={colors.primaryInfoColor} />
            <EText style={styles.text}>{t('more')}</EText>
          </DropDownBase>
        )}
        {btns.map(({ key, title }) => (
          <Button
            key={key}
            text={title}
            textSize={15}
            testID={`bill_detail_${key}_btn`}
            style={[styles.button, key === 'edit' && styles.edit]}
            textStyle={key === 'edit' && styles.editText}
            onPress={() => onPress(key)}
          />
        ))}
      </View>
    </FootBar>
  );
}

/**
 * The automatic right margin of `more` takes up the free width and so keeps the drop-down at the
 * left, while `flex-end` holds the buttons at the right even without it.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    bar: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 8 },
    more: {
      minHeight: 44,
      marginRight: 'auto',
      paddingRight: 12,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
    },
    list: { width: 240 },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    entry: { paddingHorizontal: 16, paddingVertical: 12 },
    button: { minWidth: 88 },
    edit: { borderColor: colors.primaryThemeColor },
    editText: { color: colors.navKeyInfoColor },
  });
