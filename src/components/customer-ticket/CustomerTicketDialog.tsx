import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { KWImage } from '@client/ui/image/KWImage';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { ButtonRow } from '@/components/button/ButtonRow';
import { CustomerAvatar } from '@/components/customer-avatar/CustomerAvatar';
import { saveQrCode, shareQrCode } from '@/core/share/qrCodeImage';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { isTicketBound, type TicketStore } from './CustomerTicket';

interface CustomerTicketDialogProps {
  store: TicketStore;
  onClose(): void;
}

const ASK_AGAIN_AFTER = 3000;
const CODE_SIZE = 240;
const PICTURE_SIZE = 120;

/** Shows the recipient of a customer's electronic receipts, or the QR code for binding a chat account. */
export const CustomerTicketDialog = observer(function CustomerTicketDialog(props: CustomerTicketDialogProps) {
  const { store, onClose } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const isBound = isTicketBound(store.customerTicketInfo);
  useFollowBinding(store, isBound);
  return (
    <ModalWrap title={t('u9kddeo')} onClose={onClose} style={styles.panel}>
      <ScrollView contentContainerStyle={styles.content}>
        {isBound ? <BoundAccount store={store} /> : <BindingCode store={store} />}
      </ScrollView>
    </ModalWrap>
  );
});

/** Polls until the customer is bound. */
function useFollowBinding(store: TicketStore, isBound: boolean): void {
  useEffect(() => {
    if (isBound) return;
    const { callbackUrl, dwid, shopid } = store.customerTicketInfo;
    let isOpen = true;
    let timer: ReturnType<typeof setTimeout>;
    const ask = async () => {
      await store.loadTicketInfo({ dwid, shopid }).catch((error) => kwlog(`ticket binding: ${error}`));
      if (isOpen) timer = setTimeout(ask, ASK_AGAIN_AFTER);
    };
    timer = setTimeout(ask, callbackUrl ? ASK_AGAIN_AFTER : 0);
    return () => {
      isOpen = false;
      clearTimeout(timer);
    };
  }, [store, isBound]);
}

const BoundAccount = observer(function BoundAccount({ store }: Pick<CustomerTicketDialogProps, 'store'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { headImgUrl, nickName = '' } = store.customerTicketInfo;

  const cancelBind = () =>
    alertHelper.alertConfirm(t('qGFgdA'), async () => {
      try {
        await store.cancelTicketBind();
        toast.success(t('success').trim());
      } catch (error) {
        toast.show((error as Error).message);
      }
    });

  return (
    <>
      <View style={styles.picture}>
        {headImgUrl ? (
          <KWImage source={headImgUrl} style={styles.photo} />
        ) : (
          <CustomerAvatar name={nickName} size={PICTURE_SIZE} />
        )}
      </View>
      <EText style={styles.text}>{t('labelValue', { label: t('zSP3qw'), value: nickName })}</EText>
      <Button kind="word" text={t('bindCancel')} onPress={cancelBind} />
    </>
  );
});

const BindingCode = observer(function BindingCode({ store }: Pick<CustomerTicketDialogProps, 'store'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { callbackUrl = '', bindCode } = store.customerTicketInfo;
  return (
    <>
      <View style={styles.code}>
        {callbackUrl ? (
          <KWQRCodeImage key={callbackUrl} value={callbackUrl} size={CODE_SIZE} />
        ) : (
          <ActivityIndicator size={30} color={colors.primaryThemeColor} />
        )}
      </View>
      <EText style={styles.text}>{bindCode ? `${t('nZKzrw')}${bindCode}${t('xmM1eA')}` : t('8fzpukr')}</EText>
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: t('saveImage'), disabled: !callbackUrl, onPress: () => saveQrCode(callbackUrl) },
          {
            text: t('sHTOLg'),
            kind: 'main',
            disabled: !callbackUrl,
            onPress: () => shareQrCode(callbackUrl),
          },
        ]}
      />
    </>
  );
});

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    panel: { width: 330, maxWidth: '100%', maxHeight: '100%', borderRadius: radius.radiusModal },
    content: { padding: space.hSpacingMd, alignItems: 'center', gap: 14 },
    picture: { borderRadius: PICTURE_SIZE / 2, overflow: 'hidden' },
    photo: { width: PICTURE_SIZE, height: PICTURE_SIZE },
    // Scanners need a white margin, whatever the palette.
    code: {
      width: CODE_SIZE + 16,
      height: CODE_SIZE + 16,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.radiusSm,
      backgroundColor: '#ffffff',
    },
    text: { fontSize: fonts.sizeBase, textAlign: 'center', color: colors.primaryInfoColor },
    buttons: { alignSelf: 'stretch' },
  });
