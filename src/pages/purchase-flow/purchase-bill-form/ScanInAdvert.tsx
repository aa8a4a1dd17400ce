/*
 * Draws a fixed column with a scan icon in a circle, a title and a hint. It takes no props and
 * reacts to no touch, so whatever shows it has to handle closing and presses. Texts come from the
 * translations and colours from the theme.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The picture of the advert for receiving goods by scanning the supplier's bill. */
export function ScanInAdvert() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  return (
    <View style={styles.column}>
      <View style={styles.icon}>
        <IconFont name="scan" size={56} color={colors.navKeyInfoColor} />
      </View>
      <EText style={styles.title}>{t('_home.scanIn')}</EText>
      <EText style={styles.hint}>{t('_home.scanInHint')}</EText>
    </View>
  );
}

/**
 * Defined outside the component, so `useStyles` gets the same function at each render. The radius
 * of 56 is half of 112, which makes the square a circle.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    column: { alignItems: 'center', gap: 12, padding: 24 },
    icon: {
      width: 112,
      height: 112,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 56,
      backgroundColor: colors.lightOrangeBackgColor,
    },
    title: {
      fontSize: fonts.sizeDisplay,
      fontWeight: '600',
      textAlign: 'center',
      color: colors.primaryInfoColor,
    },
    hint: { fontSize: fonts.sizeBase, textAlign: 'center', color: colors.secondaryInfoColor },
  });
