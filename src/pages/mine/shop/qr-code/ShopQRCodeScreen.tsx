/*
 * Shows a payment code on a white card in the middle of the page, with an optional picture in its
 * centre and an optional tip below. Everything it shows comes from the route. The sizes derive
 * from one width based on the window, so the card adapts when the device is turned.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** A payment code at full size, for a customer to scan. */
export function ShopQRCodeScreen({ route: { params } }: ScreenProps<'ShopQRCode'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const window = useWindowDimensions();
  // In landscape the height is the limit.
  const width = Math.min(window.width, 0.8 * window.height);
  // In a window of 400 by 800, `width` is 400: the card is 320 wide with 30 above and below, and
  // the code is 260. Turned to 800 by 400, `width` is 320, the card 256 and the code 208.
  return (
    <HeaderPage titleItem={t('paymentCode')}>
      <View style={styles.page}>
        <View style={[styles.card, { width: 0.8 * width, paddingVertical: 0.075 * width }]}>
          <KWQRCodeImage
            key={params.code}
            value={params.code}
            size={Math.round(0.65 * width)}
            centerImageSource={params.centerImageSource}
          />
          {params.tip ? <EText style={styles.tip}>{params.tip}</EText> : null}
        </View>
      </View>
    </HeaderPage>
  );
}

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    // Scanners need a white margin, whatever the palette.
    card: { alignItems: 'center', gap: 16, borderRadius: radius.radiusCard, backgroundColor: '#ffffff' },
    tip: { fontSize: fonts.sizeDisplay, fontWeight: '600', color: colors.primaryInfoColor },
  });
