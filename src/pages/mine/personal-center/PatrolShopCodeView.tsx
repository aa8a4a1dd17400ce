/*
 * Draws a card with a title and a QR code of the given text, and a close button below it. The view
 * holds no state and cannot hide itself: a press on the button only calls back, and whoever shows
 * the view has to take it away.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface PatrolShopCodeViewProps {
  /** The text to encode. Change the component's `key` to show another code. */
  codeData: string;
  /**
   * Runs on a press of the close button. Nothing else happens then, so a handler that does nothing
   * leaves the code on the screen.
   */
  cancelHandler(): void;
}

/** Modal content: the QR code that a supervisor scans when visiting the shop. */
export function PatrolShopCodeView({ codeData, cancelHandler }: PatrolShopCodeViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  return (
    <View style={styles.view}>
      <View style={styles.card}>
        <EText style={styles.title}>{t('shopVisitCode')}</EText>
        <KWQRCodeImage value={codeData} size={220} />
      </View>
      <Pressable role="button" aria-label={t('cancel')} style={styles.close} onPress={cancelHandler}>
        <IconFont name="close" size={28} color={colors.depthBgInfoColor} />
      </Pressable>
    </View>
  );
}

/**
 * The close button is 44 wide and high around an icon of 28, which leaves 8 on each side that also
 * reacts to a touch.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    view: { alignItems: 'center', gap: 16 },
    card: {
      padding: 24,
      gap: 16,
      alignItems: 'center',
      borderRadius: radius.radiusModal,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: { fontSize: fonts.sizeHeading, fontWeight: '600', color: colors.primaryInfoColor },
    close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  });
