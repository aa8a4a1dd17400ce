/*
 * Draws a round cart button with an optional badge. The totals arrive as loose props, are gathered
 * again by the rest parameter and become one text through `cartBadge`, which serves both the badge
 * and the spoken label.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { ReplenishCartSums } from '@client/contract/replenish';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { cartBadge } from './cartBadge';

/**
 * The totals are optional, because the store starts with an empty object before the first answer.
 */
interface ShopingCarBtnProps extends Partial<ReplenishCartSums> {
  onClick(): void;
  style?: StyleProp<ViewStyle>;
}

/**
 * Half of this is the corner radius, 25 for a side of 50, which makes the square a circle.
 */
const SIZE = 50;

/** The button that floats above the list and opens the cart. */
export function ShopingCarBtn({ onClick, style, ...sums }: ShopingCarBtnProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // Totals of 5 to buy and 0 to return give "5"; with -2 to return as well, both numbers appear,
  // each with its prefix and the 2 without a sign. An empty text hides the badge, and `trim` then
  // removes the space left at the end of the label.
  const badge = cartBadge(sums);
  return (
    <Pressable
      role="button"
      aria-label={`${t('cart')} ${badge}`.trim()}
      style={[styles.button, style]}
      onPress={onClick}
    >
      <IconFont name="cart" size={20} color={colors.navKeyInfoColor} />
      <EText numberOfLines={1} style={styles.label}>
        {t('cart')}
      </EText>
      {badge !== '' && (
        <View style={styles.badge}>
          <EText numberOfLines={1} style={styles.count}>
            {badge}
          </EText>
        </View>
      )}
    </Pressable>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    button: {
      width: SIZE,
      height: SIZE,
      borderRadius: SIZE / 2,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.primaryBackgroundColor,
      boxShadow: `0 2px 8px ${colors.borderShadowColor}`,
    },
    label: { fontSize: 10, color: colors.navKeyInfoColor },
    badge: {
      position: 'absolute',
      top: -8,
      right: 0,
      minWidth: 18,
      height: 18,
      paddingHorizontal: 5,
      borderRadius: 9,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.redColor,
    },
    count: { fontSize: fonts.sizeSm, fontWeight: '700', color: '#FFFFFF' },
  });
