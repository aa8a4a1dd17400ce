/*
 * Shows a modal with a QR code made from the device's data, and asks the service repeatedly
 * whether the device has been authorised. `showAuthDeviceQrCode` opens the modal and supplies its
 * callbacks, while `AuthDevice` draws the code and keeps asking for as long as it is mounted. A
 * positive answer hides the modal and then calls the caller back; closing it ends the polling
 * without that call.
 */
import { container } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useTranslation } from '@client/base/i18n/localization';
import type { DeviceVerifyData } from '@client/contract/userData';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EText } from '@client/vek-component/text/EText';
import { lazy, Suspense, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { SellerApi } from '@/core/api/SellerApi';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { deviceAuthCode } from './deviceAuthCode';

/**
 * `lazy` needs a module with a default export, so the named one is wrapped. This must stay outside
 * the components: a new lazy type on each render would mount the code anew.
 */
const KWQRCodeImage = lazy(async () => ({
  default: (await import('@client/ui/qr-code/KWQRCodeImage')).KWQRCodeImage,
}));

interface AuthDeviceOptions {
  data: DeviceVerifyData;
  onAuthSuccess(): void;
}

/**
 * Milliseconds before the first question, and from each answer to the next question. Requests
 * therefore do not overlap: after one that takes 2 seconds, the next starts 5 seconds after it
 * began.
 */
const ASK_AGAIN_AFTER = 3000;
const CODE_SIZE = 200;

interface AuthDeviceProps extends AuthDeviceOptions {
  onClose(): void;
}

function AuthDevice({ data, onAuthSuccess, onClose }: AuthDeviceProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    // Clearing the timer cannot stop a request that is already under way. This flag makes its late
    // answer count for nothing after the cleanup.
    let isOpen = true;
    const ask = async () => {
      // A failed request gives `undefined`, which is handled like "not yet", so a lost connection
      // only delays the result.
      const answer = await container
        .resolve(SellerApi)
        .checkDeviceLogin({ ...data })
        .catch(() => undefined);
      if (!isOpen) return;
      if (answer?.data?.val) onAuthSuccess();
      else timer = setTimeout(ask, ASK_AGAIN_AFTER);
    };
    timer = setTimeout(ask, ASK_AGAIN_AFTER);
    return () => {
      isOpen = false;
      clearTimeout(timer);
    };
  }, [data, onAuthSuccess]);

  return (
    <ModalWrap title={t('_login.deviceTitle')} onClose={onClose} style={styles.card}>
      <View style={styles.content}>
        <EText style={styles.text}>{t('_login.deviceText')}</EText>
        <View style={styles.code}>
          <Suspense fallback={<View style={styles.placeholder} />}>
            <KWQRCodeImage value={deviceAuthCode(data)} size={CODE_SIZE} />
          </Suspense>
        </View>
        <EText style={styles.device}>{data.deviceName}</EText>
      </View>
    </ModalWrap>
  );
}

/** Shows the QR code with which a colleague authorises this device, and continues once that is done. */
export function showAuthDeviceQrCode({ data, onAuthSuccess }: AuthDeviceOptions): void {
  // The element is created once per call, so `onAuthSuccess` keeps its identity and renders of
  // `AuthDevice` do not restart the polling.
  const modal = modalPortal.show(
    <AuthDevice
      data={data}
      onClose={() => modal.hide()}
      onAuthSuccess={() => {
        modal.hide();
        onAuthSuccess();
      }}
    />,
    { maskClosable: false },
  );
}

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: { width: 320, maxWidth: '100%', borderRadius: radius.radiusModal },
    content: { padding: space.hSpacingMd, alignItems: 'center', gap: 16 },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor, textAlign: 'center' },
    // Scanners need a white margin, whatever the palette.
    code: { padding: 12, backgroundColor: '#ffffff' },
    placeholder: { width: CODE_SIZE, height: CODE_SIZE },
    device: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
