/*
 * Shows a modal panel that collects the payment of one saved bill by code, either by displaying
 * the bill's QR code or by scanning the customer's. The panel opens its store when it mounts and
 * closes it when it unmounts; in between, the store loads the code, charges scanned codes and
 * polls for the payment, while the components here only draw its state. Once the store reports the
 * payment, the caller is told first, then a toast appears and the panel closes.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { useTranslation } from '@client/base/i18n/localization';
import type { PayableBill } from '@client/contract/billPayments';
import { KWVisionScannerView } from '@client/qrscanner/KWVisionScannerView';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { Button } from '@/components/button/Button';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { saveQrCode, shareQrCode } from '@/core/share/qrCodeImage';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { AggregatePayMethodStore, type PayMethod } from './AggregatePayMethodStore';

interface AggregatePayRequest extends PayableBill {
  /**
   * Called with true once the payment is known. Closing the panel without a payment calls nothing.
   */
  billPayStatusChange(isPaid: boolean): void;
}

/** Opens the panel that collects a saved bill's payment by code. It closes itself when the bill is paid. */
export function showAggregatePay(request: AggregatePayRequest): void {
  // The arrow function refers to the constant that is still being assigned here. That works
  // because onClose runs only after show has returned.
  const panel = modalPortal.show(<AggregatePayMethodScreen {...request} onClose={() => panel.hide()} />, {
    maskClosable: false,
    unique: true,
  });
}

function onShareClick(qrcode: string) {
  // Matches the options below by position: index 0 shares and index 1 saves. Any other index finds
  // no function, and the optional call then does nothing.
  const choices = [shareQrCode, saveQrCode];
  actionSheet.showActionSheetWithOptions(
    { options: [i18n.t('sharePaymentCodeImage'), i18n.t('saveImage')], cancelText: i18n.t('cancel') },
    (index) => choices[index]?.(qrcode),
  );
}

const AggregatePayPanel = observer(function AggregatePayPanel(
  props: AggregatePayRequest & { onClose(): void },
) {
  const { billType, pk, billPayStatusChange, onClose } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<AggregatePayMethodStore>();
  const params = useGlobalData(BizParamsStore);
  const { method, qrcode, amount } = store;

  // A change of any dependency closes the store and opens it again, which loads the code anew. The
  // callbacks must therefore keep their identity between renders.
  useEffect(() => {
    // The promise can be dropped, because open doesn't reject: a failed load ends up in
    // loadFailure, which BillCode shows with a retry button.
    void store.open({ billType, pk }, () => {
      billPayStatusChange(true);
      toast.success(i18n.t('billPaid'));
      onClose();
    });
    // Clears the pending poll and marks the store as closed, so that an answer still on its way
    // can't start another round of polling.
    return () => store.close();
  }, [store, billType, pk, billPayStatusChange, onClose]);

  // Shared by the camera view and useScannerCodes. A refused charge rejects and ends in the
  // failure feedback, whereas one that awaits the customer's confirmation resolves and is followed
  // up by polling. Repeated reads of a code are harmless, since the store ignores whatever comes
  // after the first.
  const charge = (code: string) => store.activeAggregatePay(code).catch(scanFeedback.failed);
  // Codes that arrive this way are charged even while the bill's own code is on display; the store
  // then switches the method to scan by itself.
  useScannerCodes(charge);

  // While the bill's code is loading or has failed to load, qrcode is empty and so is this text;
  // the minimum height of the status style keeps the layout still. After a refusal the text asks
  // for a new panel, because the store accepts no second code.
  function statusText() {
    if (method === 'show') return qrcode && t('codePay.scanToPay');
    if (store.isRefused) return t('codePay.reopen');
    return store.isPaying ? `${t('waitingForPayment')}...` : t('scanPaymentCode');
  }

  return (
    <ModalWrap
      title={t('aggregatePay')}
      style={styles.card}
      leftNode={
        qrcode ? <HeaderIcon name="share" label={t('share')} onPress={() => onShareClick(qrcode)} /> : null
      }
      onClose={onClose}
    >
      <ScrollView contentContainerStyle={styles.content}>
        <EText style={styles.amount}>{amount && params.isShowMoney() ? params.moneyText(amount) : ''}</EText>
        <View style={styles.codeArea}>
          {method === 'scan' ? (
            <KWVisionScannerView
              type="qrcode"
              windowWidth={170}
              windowHeight={170}
              active={!store.hasReceiveCode}
              style={StyleSheet.absoluteFill}
              onRecievedData={charge}
            />
          ) : (
            <BillCode store={store} />
          )}
        </View>
        <EText role="status" style={styles.status}>
          {statusText()}
        </EText>
        <View style={styles.methods}>
          <MethodCard store={store} method="show" icon="grid" text={t('codePay.showCode')} />
          <MethodCard store={store} method="scan" icon="scan" text={t('codePay.scanCode')} />
        </View>
      </ScrollView>
    </ModalWrap>
  );
});

/**
 * Each panel needs a fresh store: hasReceiveCode never returns to false, so a reused one would
 * ignore every scan after its first charge.
 */
const AggregatePayMethodScreen = withLocalStore(AggregatePayPanel, AggregatePayMethodStore);

const BillCode = observer(function BillCode({ store }: { store: AggregatePayMethodStore }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  if (store.qrcode) {
    return (
      <View style={styles.quietZone} testID="pay-code">
        <KWQRCodeImage value={store.qrcode} size={200} />
      </View>
    );
  }
  // Without a code and without a failure the load is still running. Retry clears loadFailure
  // before it sends the request, so the spinner comes back at once.
  if (!store.loadFailure) return <ActivityIndicator size={30} color={colors.primaryThemeColor} />;
  return (
    <>
      <EText style={styles.status}>{store.loadFailure}</EText>
      <Button text={t('retry')} onPress={() => store.loadQrCode()} />
    </>
  );
});

interface MethodCardProps {
  store: AggregatePayMethodStore;
  method: PayMethod;
  icon: 'grid' | 'scan';
  text: string;
}

/**
 * Choosing a card only changes the method, with one addition: returning to a loaded code restarts
 * the polling. Choosing scan leaves a running poll alone, so a customer who pays by the displayed
 * code is still noticed.
 */
const MethodCard = observer(function MethodCard({ store, method, icon, text }: MethodCardProps) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const isChosen = store.method === method;
  return (
    <Pressable
      role="button"
      aria-pressed={isChosen}
      style={[styles.method, isChosen && styles.chosen]}
      onPress={() => store.setMethod(method)}
    >
      <IconFont name={icon} size={28} color={colors.primaryInfoColor} />
      <EText style={styles.methodText}>{text}</EText>
    </Pressable>
  );
});

/**
 * The sizes depend on each other. The QR code with its margin takes 200 + 2 × 16 = 232, which fits
 * the code area of 260, as does the scan window of 170. The two method cards take 92 + 20 + 92 =
 * 204 of the 295 that the card's padding leaves.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    card: {
      width: 335,
      maxWidth: '100%',
      height: 520,
      maxHeight: '100%',
      borderRadius: 8,
      borderTopLeftRadius: 8,
      borderTopRightRadius: 8,
    },
    content: { paddingHorizontal: 20, alignItems: 'center' },
    amount: {
      minHeight: 44,
      paddingVertical: 9,
      fontSize: fonts.sizeDisplay,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    codeArea: {
      width: 260,
      height: 260,
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      borderRadius: 8,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    // Scanners need a white margin, whatever the palette.
    quietZone: { padding: 16, backgroundColor: '#ffffff' },
    status: {
      minHeight: 50,
      paddingVertical: 8,
      textAlign: 'center',
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
    methods: { paddingBottom: 10, flexDirection: 'row', gap: 20 },
    method: {
      width: 92,
      minHeight: 100,
      padding: 4,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 8,
      borderWidth: 1,
      borderRadius: 8,
      borderColor: colors.borderColor,
    },
    chosen: { borderColor: '#FF3B30' },
    methodText: { textAlign: 'center', fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
  });
