/*
 * Shows the print task list in a tall sheet and passes the list's page loading, reprinting,
 * clearing and summary changes on to the store. The Bluetooth service goes to the list untouched,
 * and closing is left to the caller.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { PrintBleSvc } from '@client/print-module/service/PrintBleSvc';
import { PrintTaskView } from '@client/print-module/task-list/PrintTaskView';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { observer } from 'mobx-react-lite';
import type { PrintTaskStore } from '@/core/print/cloud-tasks/PrintTaskStore';

interface PrintTaskPanelProps {
  store: PrintTaskStore;
  service: PrintBleSvc;
  onClose(): void;
}

/**
 * Being an observer, the panel renders again when an observable `cloudPending` changes, without a
 * new prop from its caller.
 */
export const PrintTaskPanel = observer(function PrintTaskPanel({
  store,
  service,
  onClose,
}: PrintTaskPanelProps) {
  const { t } = useTranslation();
  return (
    <TallSheet title={t('_print.list.title')} onClose={onClose}>
      <PrintTaskView
        service={service}
        texts={{ backlogTipTemplate: t('_print.list.backlog') }}
        cloudPending={store.cloudPending}
        cloudTaskFetcher={(query) => store.loadPage(query)}
        cloudTaskReprint={(ids) => store.reprint(ids)}
        cloudTaskClear={() => store.clearFailed()}
        onSummaryChange={(badge) => store.setBadge(badge)}
      />
    </TallSheet>
  );
});
