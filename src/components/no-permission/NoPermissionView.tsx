/*
 * Renders a centred warning icon above a translated notice, both in the same muted theme colour.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** Shown in place of content that the user may not see. It fills its parent. */
export function NoPermissionView({ styles: own }: { styles?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  return (
    <View style={[styles.notice, own]}>
      <IconFont name="warning" size={40} color={colors.tertiaryInfoColor} />
      <EText style={styles.text}>{`${t('notPermitted')}~`}</EText>
    </View>
  );
}

/**
 * `flexGrow` takes the free height of a column parent and `alignSelf` its full width, which gives
 * the centring room to work. The caller's `styles` come after `notice` in the style array, so they
 * win where both set the same property.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    notice: {
      flexGrow: 1,
      alignSelf: 'stretch',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 12,
      padding: space.hSpacingMd,
    },
    text: { fontSize: fonts.sizeBase, color: colors.tertiaryInfoColor, textAlign: 'center' },
  });
