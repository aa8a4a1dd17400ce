/*
 * Asks for a tick of agreement before a data clean may go on. The tick is kept in DataCleanStore,
 * not in the dialog, so it survives when this dialog closes and is shown again on the way back
 * from the code dialog.
 */
import { DialogCard } from '@client/base/dialogs/DialogCard';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { CheckRow } from '@/components/setting-rows/SettingRow';
import type { DataCleanStore } from './DataCleanStore';

interface AgreementModalViewProps {
  store: DataCleanStore;
  onConfirm(): void;
  onCancel(): void;
}

export const AgreementModalView = observer(function AgreementModalView({
  store,
  onConfirm,
  onCancel,
}: AgreementModalViewProps) {
  const { t } = useTranslation();
  const { isAgreeSelected } = store;
  // The confirm button can be pressed without the tick. It then only shows a warning and the
  // dialog stays, since closing it is left to onConfirm and onCancel.
  const confirm = () => (isAgreeSelected ? onConfirm() : toast.warning(t('_settings.cleanNeedsTick')));
  return (
    <DialogCard
      title={t('_settings.clean')}
      message={t('_settings.cleanWarning')}
      buttons={[
        { title: t('cancel'), onPress: onCancel },
        { title: t('confirm'), main: true, onPress: confirm },
      ]}
    >
      <CheckRow
        label={t('_settings.cleanAgree')}
        checked={isAgreeSelected}
        onPress={() => store.setAgreed(!isAgreeSelected)}
      />
    </DialogCard>
  );
});
