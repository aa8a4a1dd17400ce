/*
 * Draws one position as a pressable row: its name, a tag if it is disabled, the number of styles
 * and an arrow icon. It keeps no state and loads nothing; the row data and the action on press
 * both come from the list that renders it.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { PositionRow } from '@client/contract/goodsPositions';
import { Tag } from '@client/vek-component/controls/Tag';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { isLocatDisabled } from '../locationStatus';

/** A position with the number of styles on it. */
export function PositionAdminListCell({ item, onPress }: { item: PositionRow; onPress(): void }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // Decides two things below, the paler name and the outlined tag. The row can still be pressed
  // when the position is disabled.
  const isDisabled = isLocatDisabled(item);
  // A missing `styleNum` leaves the count text empty, while 0 is a real count and is shown. The
  // text element is drawn in both cases, because it fills the free space that keeps the icon at
  // the right edge.
  return (
    <Pressable
      role="button"
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      onPress={onPress}
    >
      <EText style={[styles.name, isDisabled && styles.disabled]}>{item.locationName}</EText>
      {isDisabled && <Tag title={t('disabledStop')} color={colors.dangerColor} type="outline" size="small" />}
      <EText style={styles.count}>
        {item.styleNum !== undefined && t('_warehouse.styleCount', { count: item.styleNum })}
      </EText>
      <IconFont name="open" size={16} color={colors.secondaryInfoColor} />
    </Pressable>
  );
}

/**
 * `name` may shrink, so a long name gives way to the tag and the count, and `count` grows to take
 * up what is left of the row.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 56,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    pressed: { opacity: 0.6 },
    name: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    disabled: { color: colors.tertiaryInfoColor },
    count: {
      flexGrow: 1,
      textAlign: 'right',
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
  });
