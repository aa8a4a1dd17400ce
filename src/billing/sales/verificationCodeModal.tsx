import { DialogCard } from '@client/base/dialogs/DialogCard';
import { DialogField } from '@client/base/dialogs/InputCard';
import { type LayerHandle, layers } from '@client/base/dialogs/layers';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { sender } from '@client/base/request/send';
import { billPaymentOps } from '@client/contract/billPayments';
import type { Id } from '@client/contract/session';
import { useEffect, useState } from 'react';
import { Button } from '@/components/button/Button';

const RESEND_SECONDS = 60;

export const storedvalueSendcodeRequest = sender(billPaymentOps.sendStoredValueCode);

interface VerificationProps {
  /** The customer. */
  dwid: Id;
  onConfirm(code: string): void;
}

function VerificationCodeCard({ dwid, onConfirm }: VerificationProps) {
  const { t } = i18n;
  const [code, setCode] = useState('');
  const [wait, setWait] = useState(0);
  useEffect(() => {
    if (!wait) return;
    const timer = setTimeout(() => setWait(wait - 1), 1000);
    return () => clearTimeout(timer);
  }, [wait]);

  async function send() {
    if ((await runWithLoading(() => storedvalueSendcodeRequest({ dwid }))).ok) setWait(RESEND_SECONDS);
  }
  function confirm() {
    if (code.trim()) onConfirm(code.trim());
  }

  return (
    <DialogCard
      title={t('storedValue')}
      message={t('storedValueCodeHint')}
      buttons={[
        { title: t('cancel'), onPress: hideVerificationCodeModal },
        { title: t('confirm'), main: true, onPress: confirm },
      ]}
    >
      <DialogField
        value={code}
        placeholder={t('_login.code')}
        keyboardType="number-pad"
        maxLength={8}
        onChangeText={setCode}
        onSubmitEditing={confirm}
      />
      <Button
        kind="word"
        text={wait ? t('get_verification_code_after_desc', { count: wait }) : t('_login.getCode')}
        disabled={wait > 0}
        onPress={send}
      />
    </DialogCard>
  );
}

let shown: LayerHandle | undefined;

/** Asks for the code with which a customer allows a payment from stored value. The caller closes the dialog. */
export function showVerificationCodeModal(props: VerificationProps) {
  hideVerificationCodeModal();
  shown = layers.open('dialog', <VerificationCodeCard {...props} />, {
    maskClosable: false,
    animationIn: 'fadeIn',
    animationOut: 'fadeOut',
  });
}

export function hideVerificationCodeModal() {
  shown?.hide();
  shown = undefined;
}
