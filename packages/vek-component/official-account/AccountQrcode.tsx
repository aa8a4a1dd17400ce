/*
 * Shows a sheet with a QR code card and lets the user share it or save it as a picture. A request
 * supplies the code's content and the account name; until it has answered, a load status with a
 * retry stands in for the card. The buttons stay busy until the QR image reports that it is drawn.
 * After that, a press captures the card view and passes the resulting URI on to be shared or
 * saved.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { captureView } from '@client/platform/view-capture';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ThrottleButton } from '../controls/ThrottleButton';
import { TallSheet } from '../dialogs/TallSheet';
import { useLoaded } from '../hooks/useLoaded';
import { IconFont } from '../icon/IconFont';
import { saveImage, showImageFailure } from '../image/saveImage';
import { shareImage } from '../image/shareImage';
import { LoadStatus } from '../list/LoadStatus';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import { fetchQRCode } from './performanceFeeApi';

const { t } = i18n;

/** `onClose` is called after the sheet has closed. */
export function showAccountQrcode({ onClose }: { onClose?(): void } = {}): void {
  // The close callback reads `sheet` only when it runs, by which time `show` has returned. It
  // merely hides the sheet; the caller's `onClose` hangs on the modal's hidden event instead.
  const sheet = slideModal.show(<AccountQrcode onClose={() => sheet.hide()} />, {
    maskClosable: false,
    onModalDidHidden: onClose,
  });
}

/** The card with the code for following the official account. It can be shared or saved as a picture. */
export function AccountQrcode({ onClose }: { onClose(): void }) {
  const styles = useKitStyles(getStyles);
  // Points at the card alone, so the buttons below it stay out of the picture.
  // `collapsable={false}` on that view stops Android from flattening it away, which would leave no
  // native view to capture.
  const card = useRef<View>(null);
  // Without this flag, a press before the code is drawn could capture a card with a blank square.
  const [isDrawn, setIsDrawn] = useState(false);
  const { value, error, reload } = useLoaded(() => fetchQRCode({}));
  const code = value?.data;

  // The `catch` comes after `then`, so it handles a failed capture as well as a rejection from
  // `use`. With no card mounted, a press does nothing.
  const button = (icon: string, title: string, use: (uri: string) => unknown) => (
    <ThrottleButton
      busy={!isDrawn}
      style={styles.button}
      onPress={() => card.current && captureView(card.current).then(use).catch(showImageFailure)}
    >
      <IconFont name={icon} size={24} color={styles.hint.color} />
      <EText style={styles.hint}>{title}</EText>
    </ThrottleButton>
  );

  return (
    <TallSheet onClose={onClose} showMenuSeparate={false}>
      {code ? (
        <ScrollView contentContainerStyle={styles.content}>
          <View ref={card} collapsable={false} style={styles.card}>
            <EText style={styles.title}>{t('_account.official')}</EText>
            <View style={styles.code}>
              <KWQRCodeImage value={code.content} size={200} onDrawn={() => setIsDrawn(true)} />
            </View>
            <EText style={styles.hint}>
              {t('_account.scanHint')} <EText style={styles.name}>{code.accountName}</EText>
            </EText>
          </View>
          <View style={styles.buttons}>
            {button('share', t('weChatApp'), shareImage)}
            {button('picture', t('saveImage'), saveImage)}
          </View>
        </ScrollView>
      ) : (
        <LoadStatus error={error} onRetry={reload} />
      )}
    </TallSheet>
  );
}

/**
 * `hint.color` also colours the button icons, so icon and label change together.
 */
const getStyles = ({ colors, fonts, radius }: KitTheme) =>
  StyleSheet.create({
    content: { alignItems: 'center', gap: 16, paddingBottom: 16 },
    card: {
      width: 290,
      alignItems: 'center',
      gap: 14,
      padding: 20,
      borderRadius: radius.radiusModal,
      backgroundColor: colors.lightOrangeBackgroundColor,
    },
    title: {
      fontSize: fonts.sizeDisplay,
      fontWeight: '700',
      fontStyle: 'italic',
      textAlign: 'center',
      color: colors.navKeyInfoColor,
    },
    code: { padding: 12, borderRadius: radius.radiusSm, backgroundColor: '#fff' },
    hint: { fontSize: fonts.sizeAssist, textAlign: 'center', color: colors.primaryInfoColor },
    name: { fontSize: fonts.sizeAssist, fontWeight: '600', color: colors.navKeyInfoColor },
    buttons: { flexDirection: 'row', gap: 24 },
    button: { width: 120, minHeight: 44, alignItems: 'center', gap: 4 },
  });
