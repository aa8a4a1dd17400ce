/*
 * Draws a location with its status, stock, capacity and a bar for how full it is. The same cell
 * serves as a plain display, a button or a checkbox row, depending on `isMuti` and on whether
 * `onClickItem` is passed. It holds no selection itself: the parent passes `checked` and changes
 * it in response to the press.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import type { StorageLocation } from '@client/contract/locations';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { Tag } from '@client/vek-component/controls/Tag';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { isLocatDisabled } from '../locationStatus';
import { ProgressView } from '../ProgressView';

interface LocCellProps {
  item: StorageLocation;
  /** Several locations are being chosen. */
  isMuti?: boolean;
  /**
   * Has an effect only together with `isMuti`; otherwise neither the box nor the accessibility
   * state shows it.
   */
  checked?: boolean;
  /** Without it the location is only shown. */
  onClickItem?(): void;
}

/** How full a location is, in percent. */
export function fillOf({ invNum, capacity }: StorageLocation): number {
  // Both figures go through `numberOf` first, so that the comparison and the division below work
  // on numbers.
  const [held, room] = [numberOf(invNum), numberOf(capacity)];
  // Without stock or without a capacity the result is 0, which also avoids dividing by zero.
  // Rounding up keeps a nearly empty location visible: 1 piece of 1000 gives 1, and 45 of 200
  // gives 23. There is no upper limit here, so 250 of 200 gives 125.
  return held > 0 && room > 0 ? Math.ceil((held / room) * 100) : 0;
}

export function LocCell({ item, isMuti = false, checked = false, onClickItem }: LocCellProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const isDisabled = isLocatDisabled(item);
  // Without a handler the row is disabled, and outside multiple choice it then has no role either,
  // so screen readers don't announce a button. A capacity of 0, like a missing one, is shown as
  // "-".
  return (
    <Pressable
      role={isMuti ? 'checkbox' : onClickItem && 'button'}
      disabled={!onClickItem}
      aria-checked={isMuti ? checked : undefined}
      style={styles.cell}
      onPress={onClickItem}
    >
      {isMuti && <CheckBox checked={checked} />}
      <View style={styles.texts}>
        <View style={styles.head}>
          <EText numberOfLines={2} style={styles.name}>
            {item.name}
          </EText>
          <Tag
            title={t(isDisabled ? 'disabledStop' : 'locationInUse')}
            color={isDisabled ? colors.dangerColor : colors.blueColor}
          />
        </View>
        <View style={styles.figures}>
          <EText style={styles.fact}>{`${t('locationStock')} ${numberOf(item.invNum)}`}</EText>
          <EText style={styles.fact}>{`${t('capacity')} ${item.capacity || '-'}`}</EText>
        </View>
        <ProgressView progress={fillOf(item)} />
      </View>
    </Pressable>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    cell: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 10,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    texts: { flex: 1, gap: 4 },
    head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 6 },
    name: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    figures: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor, fontVariant: ['tabular-nums'] },
  });
