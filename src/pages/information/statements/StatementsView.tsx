import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { excelExportModal } from '@client/vek-component/excel-export/excelExportModal';
import { observer } from 'mobx-react-lite';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { Navigation } from '@/core/navigation/Navigation';
import { StatementForm } from './StatementForm';
import { SelectedType, type StatementsStore } from './StatementsStore';

interface StatementsViewProps {
  store: StatementsStore;
  /** Closes the host's sheet. */
  hide(): void;
  /** Shows the sheet again after the choice of an export template, for which it closes. */
  reopen(): void;
  /** The host's. Without it, pages open on the main stack. */
  navigation?: Navigation;
}

/** The export form, as the content of a sheet. It fills its parent. */
export const StatementsView = observer(function StatementsView({
  store,
  hide,
  reopen,
  navigation,
}: StatementsViewProps) {
  const { t } = useTranslation();
  const open = navigation?.navigate ?? master_navigate;
  const disabled = !store.canSave;

  async function onShowStatements() {
    if (store.selectedType !== SelectedType.pdf) {
      hide();
      return excelExportModal.show(store.getPdfParam());
    }
    const { ok, value: pdf } = await runWithLoading(() => store.onExportStatementsbillPDF());
    hide();
    if (ok) open('PDF', { ...pdf, eSignatureParam: store.eSignatureParam });
  }

  return (
    <StatementForm
      store={store}
      open={open}
      hasRangePicker
      onLeave={hide}
      onReturn={reopen}
      buttons={[
        { text: t('cancel'), onPress: hide },
        { text: t('print'), disabled, onPress: () => store.onPrint(navigation, hide) },
        { text: t('exportAccount'), kind: 'main', disabled, onPress: onShowStatements },
      ]}
    />
  );
});
