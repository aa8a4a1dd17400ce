/*
 * Takes the user from the wish to sign a bill or statement to a contract that the customer can
 * scan. `show` first checks the service's status, then opens a question or goes to the set-up
 * page. Confirming the question creates the contract and puts the status dialog in its place.
 */
import { container } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { ESignStatus } from '@client/contract/eSignature';
import { CodeDialog } from '@/components/code-dialog/CodeDialog';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { Navigation } from '@/core/navigation/Navigation';
import { ContractStatusModal } from './ContractStatusModal';
import { createContract } from './createContract';
import { ESignatureApi } from './ESignatureApi';
import { eventType, type SignRequest } from './signRequest';

type ShowRequest = SignRequest & { navigation: Navigation; options?: { isSeprateIpad?: boolean } };

/**
 * The element type includes `undefined` so that a missing status can be looked up. It is not in
 * the list, so it leads to the set-up page.
 */
const CAN_SIGN: readonly (string | undefined)[] = [ESignStatus.SUCCESS, ESignStatus.BALANCEALERT];

export const eSign = {
  /**
   * Asks whether to create a contract, or opens the service's set-up page if signing is not possible. Rejects
   * if the status check fails; call it through `runWithLoading`.
   */
  async show({ navigation, options, ...request }: ShowRequest): Promise<void> {
    const { data } = await container.resolve(ESignatureApi).checkESignature();
    if (CAN_SIGN.includes(data?.status)) {
      const modal = modalPortal.show(<ESingnatureModal request={request} onClose={() => modal.hide()} />);
    } else if (options?.isSeprateIpad) master_navigate('ESignature');
    else navigation.navigate('ESignature');
  },
};

function ESingnatureModal({ request, onClose }: { request: SignRequest; onClose(): void }) {
  const { t } = useTranslation();

  async function confirm() {
    const { ok, value: contract } = await runWithLoading(() => createContract(request));
    // After a failure the question stays open, so the user can confirm again or cancel.
    if (!ok) return;
    onClose();
    // `modal` is assigned on the next line. The arrow function reads it when the dialog is closed,
    // by which time it is set.
    const content = <ContractStatusModal data={contract} onClose={() => modal.hide()} />;
    const modal = modalPortal.show(content, { maskClosable: false });
  }

  return (
    <CodeDialog
      title={t('eSign')}
      text={t(request.event === eventType.SALE ? '_eSign.askBill' : '_eSign.askStatement')}
      buttons={[
        { text: t('cancel'), onPress: onClose },
        { text: t('confirm'), kind: 'main', onPress: confirm },
      ]}
      onClose={onClose}
    />
  );
}
