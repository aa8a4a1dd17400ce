import { i18n } from '@client/base/i18n/i18n';
import type { SimilarGoods } from '@client/contract/pictureSearch';
import { KWImage } from '@client/ui/image/KWImage';
import { StyleSheet, View } from 'react-native';
import { ThrottleButton } from '../controls/ThrottleButton';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';

interface SimilarGoodsRowProps {
  goods: SimilarGoods;
  /** Absent while a press chooses the row at once. */
  checked?: boolean;
  onPress(): void;
}

const DOUBLE_PRESS_MS = 1000;

export function SimilarGoodsRow({ goods, checked, onPress }: SimilarGoodsRowProps) {
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  const isCheckable = checked !== undefined;
  return (
    <ThrottleButton
      key={String(isCheckable)}
      accessibilityRole={isCheckable ? 'checkbox' : 'button'}
      aria-checked={checked}
      interval={isCheckable ? 0 : DOUBLE_PRESS_MS}
      style={styles.row}
      onPress={onPress}
    >
      {isCheckable && (
        <IconFont
          name={checked ? 'checkboxChecked' : 'checkboxUncheck'}
          size={20}
          color={checked ? [colors.primaryThemeColor, colors.depthBgInfoColor] : colors.tertiaryInfoColor}
        />
      )}
      <KWImage source={goods.imgUrl} contentFit="cover" style={styles.picture} />
      <View style={styles.texts}>
        <EText style={styles.code}>{goods.code}</EText>
        <EText numberOfLines={2} style={styles.fact}>
          {goods.name}
        </EText>
      </View>
      {goods.invnum !== undefined && (
        <View style={styles.stock}>
          <EText style={styles.figure}>{goods.invnum}</EText>
          <EText style={styles.fact}>{i18n.t('stock')}</EText>
        </View>
      )}
    </ThrottleButton>
  );
}

const getStyles = ({ colors, fonts, radius, space }: KitTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.hSpacingSm,
      padding: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    picture: { width: 66, height: 88, borderRadius: radius.radiusXs },
    texts: { flex: 1, gap: 2 },
    code: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    stock: { alignItems: 'flex-end', gap: 2 },
    figure: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
  });
