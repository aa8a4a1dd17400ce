/*
 * Puts the navigation header above a camera view and passes the scanner's props on to it. The
 * props set here come after the spread, so they win over a caller's prompt or album handler.
 * `onPhotoClick` serves both the header's button and the scanner view, and without it the header
 * has no button. A scanned text goes through `transferToGBK` before the caller receives it,
 * together with its type.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { transferToGBK } from '@client/base/util/appUtils';
import { KWVisionScannerView, type KWVisionScannerViewProps } from '@client/qrscanner/KWVisionScannerView';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';

interface CameraScanPageProps extends KWVisionScannerViewProps {
  /** Shows the album button. */
  onPhotoClick?(): void;
}

/** The header and the full-page camera of "Scan" and "MixScan". */
export function CameraScanPage({ onPhotoClick, onRecievedData, ...scanner }: CameraScanPageProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('_scan.title')}
        needHomeBackItem={false}
        rightItem={onPhotoClick && t('album')}
        onRightItemClick={onPhotoClick}
      />
      <KWVisionScannerView
        {...scanner}
        onAlbum={onPhotoClick}
        prompt={t(scanner.type === 'barcode' ? 'please_put_the_bar_code_in_the_box' : '_scan.prompt')}
        onRecievedData={(code, type) => onRecievedData(transferToGBK(code), type)}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
