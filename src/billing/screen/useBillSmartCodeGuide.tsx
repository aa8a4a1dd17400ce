/*
 * Shows a one-time hint about the scan button on top of a bill form. The hook first reads a stored
 * flag under the caller's `key`, and only when that is not set does it look at the screen mode and
 * the connected scanner. The card then goes up through the modal portal, and its button both
 * closes it and stores the flag, which ends the cycle for that key.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useTranslation } from '@client/base/i18n/localization';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isFlag } from '@client/base/storage/shapes';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { EText } from '@client/vek-component/text/EText';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { SmartScannerStore } from '@/core/scan/SmartScannerStore';
import { UserStore } from '@/core/session/UserStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { GoodsBarButton } from '../widgets/goods/GoodsBarButton';

interface GuideProps {
  /** The form rows above the goods bar; the guide stands below them. */
  numOfRows: number;
  onConfirm(): void;
}

function BillSmartCodeGuideView({ numOfRows, onConfirm }: GuideProps) {
  const { t } = useTranslation();
  const { list } = useTheme();
  const styles = useStyles(getStyles);
  // The top margin counts one row more than the form has: with `numOfRows` 3 the card starts four
  // row heights down.
  return (
    <View style={[styles.card, { marginTop: (numOfRows + 1) * list.listHeightSm }]}>
      <View style={styles.sample}>
        <GoodsBarButton icon="saomaqiang" title={t('takeByScan')} />
      </View>
      <EText style={styles.text}>{t('bill.scannerGuide')}</EText>
      <Button kind="main" text={t('Iknow')} onPress={onConfirm} />
    </View>
  );
}

/** On mount, explains the scanner button if a Bluetooth scanner is connected, until the user has confirmed once. */
export function useBillSmartCodeGuide(key: string, numOfRows: number): void {
  const scanners = useGlobalData(SmartScannerStore);
  const userStore = useGlobalData(UserStore);

  const offer = useLatestCallback(() => {
    // Leaving here stores nothing, so a later mount with a scanner connected can still show the
    // guide.
    if (userStore.horizontalMode || !scanners.currConnScanner) return;
    // `guide` is assigned below, before a press can run this.
    function confirm() {
      guide.hide();
      // If the write fails, the guide just comes up again on a later mount.
      localStorage.save({ key, data: true }).catch(() => {});
    }
    const guide = modalPortal.show(<BillSmartCodeGuideView numOfRows={numOfRows} onConfirm={confirm} />, {
      animation: false,
      maskClosable: false,
      containerStyle: { justifyContent: 'flex-start', alignItems: 'stretch' },
    });
  });

  useEffect(() => {
    let isMounted = true;
    // The read is asynchronous, and the screen may have closed before it ends.
    void loadStored(key, isFlag).then((wasSeen) => isMounted && !wasSeen && offer());
    return () => {
      isMounted = false;
    };
  }, [key, offer]);
}

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: {
      marginHorizontal: space.hSpacingMd,
      padding: space.hSpacingMd,
      gap: 12,
      borderRadius: radius.radiusModal,
      backgroundColor: colors.primaryBackgroundColor,
    },
    sample: { flexDirection: 'row' },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
