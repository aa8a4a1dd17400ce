/*
 * Shows the electronic ticket of a bill in a modal that changes with the state of its store. It
 * starts with a spinner while the ticket loads, then shows either the linked customer with a way
 * to unlink, or a code to scan with the print and share actions. A failed load replaces all of
 * these with its message and a retry button. The handle of the open modal is kept at module level,
 * so that the callers and the dialog's own buttons close the same one.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import type { LayerHandle } from '@client/base/dialogs/layers';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { ActivityIndicator } from 'react-native';
import type { BillType } from '@/billing/BillType';
import { kindOf } from '@/billing/kinds/allKinds';
import { mayUseAction } from '@/billing/kinds/mayUseAction';
import { CODE_SIZE, CodeDialog } from '@/components/code-dialog/CodeDialog';
import { useTheme } from '@/theme/useTheme';
import { BillETicketStore } from './BillETicketStore';

export interface BillETicketProps {
  billid: string;
  billType: BillType;
  /** The modal closes before it calls this or `onShareClick`. */
  onPrintClick(): void;
  onShareClick(): void;
  /** Called when the modal has been hidden. */
  onDismiss?(): void;
}

/**
 * The modal opened last, or undefined after `dismiss`.
 */
let shown: LayerHandle | undefined;

export const billETicketModal = {
  show(props: BillETicketProps): void {
    // Hides a modal that is still open before its handle is overwritten; otherwise nothing could
    // close the old one.
    billETicketModal.dismiss();
    const options = { animation: false, maskClosable: false, onModalDidHidden: props.onDismiss };
    shown = modalPortal.show(<BillETicketModalView {...props} />, options);
  },

  dismiss(): void {
    shown?.hide();
    shown = undefined;
  },
};

const BillETicket = observer(function BillETicket({ billid, billType, ...props }: BillETicketProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const store = useLocalStore<BillETicketStore>();
  const [failure, setFailure] = useState<string>();

  // A failed load ends in `failure` instead of a rejection, so the effect below can drop the
  // promise. An error with an empty message gets the general text.
  const load = useLatestCallback(() => {
    setFailure(undefined);
    return store
      .loadTicket(billid, billType)
      .catch((error) => setFailure(error.message || t('loadFailedRetry')));
  });
  useEffect(() => void load(), [load]);

  async function cancelBind() {
    if (!(await askToConfirm(t('confirmUnlinkCustomer')))) return;
    // The store keeps the old ticket after unlinking, so without this reload the dialog would go
    // on showing the customer as linked. If unlinking fails, nothing is reloaded.
    if ((await runWithLoading(() => store.cancleBind(), { success: t('unlinked') })).ok) await load();
  }

  const closeAnd = (action: () => void) => () => {
    billETicketModal.dismiss();
    action();
  };

  const detail = kindOf(billType)?.detail;
  // A kind of bill without `detail` sets no limits, so both actions are offered.
  const may = (action: 'print' | 'share') => !detail || mayUseAction(detail, action);

  // `dismiss` can be handed over without its object because it works on `shown` and does not use
  // `this`.
  const frame = { title: t('eTicket'), onClose: billETicketModal.dismiss };
  // Must come before the ticket is looked at: after a failed reload the store still holds the
  // earlier ticket, which would hide the error.
  if (failure) {
    return <CodeDialog {...frame} text={failure} buttons={[{ text: t('retry'), onPress: load }]} />;
  }
  if (!store.eTicketData) {
    return (
      <CodeDialog {...frame} picture={<ActivityIndicator size={30} color={colors.primaryThemeColor} />} />
    );
  }
  const { callbackUrl, nickName } = store.eTicketData;
  if (store.isBind) {
    return (
      <CodeDialog
        {...frame}
        picture={<IconFont name="check" size={96} color={colors.greenColor} />}
        text={nickName ? t('labelValue', { label: t('linkedTo'), value: nickName }) : t('eReceiptLinked')}
        buttons={[{ text: t('bindCancel'), onPress: cancelBind }]}
      />
    );
  }
  // Without a `callbackUrl` there is no code and the text changes, but the permitted buttons stay.
  return (
    <CodeDialog
      {...frame}
      picture={callbackUrl ? <KWQRCodeImage value={callbackUrl} size={CODE_SIZE} /> : undefined}
      text={t(callbackUrl ? 'billSuccess.scanForTicket' : '_eTicket.noCustomer')}
      buttons={[
        ...(may('print') ? [{ text: t('print'), onPress: closeAnd(props.onPrintClick) }] : []),
        ...(may('share')
          ? [{ text: t('share'), kind: 'main' as const, onPress: closeAnd(props.onShareClick) }]
          : []),
      ]}
    />
  );
});

const BillETicketModalView = withLocalStore(BillETicket, BillETicketStore);
