/*
 * Shows one of two dialogs, depending on whether the store's ticket info is bound. While it is
 * not, a chain of timers keeps asking the store to load the info again. The components observe the
 * store, so a load that reports the binding swaps the QR code for the account and ends the
 * polling. Unlinking goes the opposite way and starts the polling anew.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { KWImage } from '@client/ui/image/KWImage';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { CODE_SIZE, CodeDialog } from '@/components/code-dialog/CodeDialog';
import { CustomerAvatar } from '@/components/customer-avatar/CustomerAvatar';
import { saveQrCode, shareQrCode } from '@/core/share/qrCodeImage';
import { useTheme } from '@/theme/useTheme';
import { isTicketBound, type TicketStore, type TicketSubject } from './CustomerTicket';

interface CustomerTicketDialogProps {
  store: TicketStore;
  /** The customer and shop to poll for. By default those of the loaded ticket info. */
  subject?: TicketSubject;
  /** Offers the delivery-info card, in place of sharing the code. */
  onSendCard?(): unknown;
  onUnbound?(): void;
  onClose(): void;
}

/**
 * Milliseconds from the end of one load to the start of the next, so a slow load is never
 * overtaken by another of the same chain.
 */
const ASK_AGAIN_AFTER = 3000;
/**
 * Half of this is the corner radius, so a picture of 120 with a radius of 60 is cut to a circle.
 */
const PICTURE_SIZE = 120;

/** Shows the recipient of a customer's electronic receipts, or the QR code for binding a chat account. */
export const CustomerTicketDialog = observer(function CustomerTicketDialog(props: CustomerTicketDialogProps) {
  const isBound = isTicketBound(props.store.customerTicketInfo);
  useFollowBinding(props, isBound);
  return isBound ? <BoundAccount {...props} /> : <BindingCode {...props} />;
});

/** Polls until the customer is bound. */
function useFollowBinding({ store, subject }: CustomerTicketDialogProps, isBound: boolean): void {
  useEffect(() => {
    if (isBound) return;
    // Read once per run of the effect. The info is left out of the dependencies, so a poll that
    // only replaces it doesn't restart the timer.
    const { callbackUrl } = store.customerTicketInfo;
    // The effect compares `subject` by identity: a caller should pass the same object on each
    // render, or the wait starts over.
    const { dwid, shopid } = subject ?? store.customerTicketInfo;
    let isOpen = true;
    let timer: ReturnType<typeof setTimeout>;
    const ask = async () => {
      // A failed load is only logged. Without the catch, the rejection would skip the next line
      // and end the polling.
      await store.loadTicketInfo({ dwid, shopid }).catch((error) => kwlog(`ticket binding: ${error}`));
      // The dialog may close or become bound during the load, when there is no pending timer for
      // the cleanup to clear.
      if (isOpen) timer = setTimeout(ask, ASK_AGAIN_AFTER);
    };
    // Without a URL there is no code to show yet, so the first load starts at once.
    timer = setTimeout(ask, callbackUrl ? ASK_AGAIN_AFTER : 0);
    return () => {
      isOpen = false;
      clearTimeout(timer);
    };
  }, [store, subject, isBound]);
}

const BoundAccount = observer(function BoundAccount({
  store,
  onSendCard,
  onUnbound,
  onClose,
}: CustomerTicketDialogProps) {
  const { t } = useTranslation();
  const { headImgUrl, nickName = '' } = store.customerTicketInfo;

  // `onUnbound` runs only after the store has cancelled the binding. If that fails, the info stays
  // bound and the error's message is shown.
  const cancelBind = () =>
    alertHelper.alertConfirm(t('confirmUnlinkCustomer'), async () => {
      try {
        await store.cancelTicketBind();
        toast.success(t('success').trim());
        onUnbound?.();
      } catch (error) {
        toast.show((error as Error).message);
      }
    });

  return (
    <CodeDialog
      title={t('eTicket')}
      picture={
        <View style={styles.picture}>
          {headImgUrl ? (
            <KWImage source={headImgUrl} style={styles.photo} />
          ) : (
            <CustomerAvatar name={nickName} size={PICTURE_SIZE} />
          )}
        </View>
      }
      text={t('labelValue', { label: t('linkedTo'), value: nickName })}
      buttons={[
        { text: t('bindCancel'), onPress: cancelBind },
        ...(onSendCard ? [{ text: t('sendDeliveryDetails'), onPress: onSendCard }] : []),
      ]}
      onClose={onClose}
    />
  );
});

/**
 * Until `callbackUrl` arrives, a spinner stands in for the code and saving is disabled. Sending is
 * possible earlier if `onSendCard` is given, because the card doesn't need the URL.
 */
const BindingCode = observer(function BindingCode({ store, onSendCard, onClose }: CustomerTicketDialogProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { callbackUrl = '', bindCode } = store.customerTicketInfo;
  return (
    <CodeDialog
      title={t('eTicket')}
      picture={
        callbackUrl ? (
          <KWQRCodeImage key={callbackUrl} value={callbackUrl} size={CODE_SIZE} />
        ) : (
          <ActivityIndicator size={30} color={colors.primaryThemeColor} />
        )
      }
      text={
        bindCode
          ? `${onSendCard ? t('askCustomerToScanPrefix') : ''}${t('orEnterCodePrefix')}${bindCode}${t('toLinkSuffix')}`
          : t('askCustomerToScan')
      }
      buttons={[
        { text: t('saveImage'), disabled: !callbackUrl, onPress: () => saveQrCode(callbackUrl) },
        {
          text: t('sendToCustomer'),
          kind: 'main',
          disabled: !onSendCard && !callbackUrl,
          onPress: onSendCard ?? (() => shareQrCode(callbackUrl)),
        },
      ]}
      onClose={onClose}
    />
  );
});

const styles = StyleSheet.create({
  picture: { borderRadius: PICTURE_SIZE / 2, overflow: 'hidden' },
  photo: { width: PICTURE_SIZE, height: PICTURE_SIZE },
});
