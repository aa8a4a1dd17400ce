import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';

interface ViewQrCodeProps {
  /** The text of the code. */
  content: string;
  onPrintBarcode(): void;
}

function ViewQrCode({ content, onPrintBarcode }: ViewQrCodeProps) {
  const { t } = useTranslation();
  const { width, height } = useWindowDimensions();
  const side = Math.min(0.8 * width, 0.7 * height, 400);
  return (
    <ModalWrap title={t('locationQrCode')} safeArea onClose={() => slideModal.hide()}>
      <View style={styles.body}>
        <KWQRCodeImage value={content} size={side} />
        <Button text={t('printLocationLabel')} style={{ width: side }} onPress={onPrintBarcode} />
      </View>
    </ModalWrap>
  );
}

/** Shows the QR code of a location, which can be scanned from the screen or printed. */
export const showViewQrCode = (props: ViewQrCodeProps) =>
  slideModal.show(<ViewQrCode {...props} />, { maskClosable: false });

const styles = StyleSheet.create({ body: { alignItems: 'center', gap: 16, padding: 20 } });
