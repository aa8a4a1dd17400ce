/*
 * Draws a small rounded label with a translated text. The caller may pass a style to place it, as
 * the colour chips do to pin it to their corner.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** Marks a colour or an SKU that the customer has bought before. */
export function RepeatTag({ style }: { style?: StyleProp<TextStyle> }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <EText disableScale numberOfLines={1} style={[styles.tag, style]}>
      {t('_list._tag.replenishment')}
    </EText>
  );
}

/**
 * `overflow: 'hidden'` is needed for the rounded corners, since iOS does not clip the background
 * of a text to its radius otherwise.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    tag: {
      paddingHorizontal: 5,
      borderRadius: 8,
      overflow: 'hidden',
      fontSize: fonts.sizeIcontext,
      color: colors.blueColor,
      backgroundColor: colors.unactiveBlueColor,
    },
  });
