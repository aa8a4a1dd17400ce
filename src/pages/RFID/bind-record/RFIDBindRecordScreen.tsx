/*
 * Shows the past tag bindings by giving the generic table page a title and a store of its own,
 * which does the loading and formatting.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { RFIDBindRecordStore } from './RFIDBindRecordStore';

export const RFIDBindRecordScreen = withLocalStore(function BindRecords() {
  const { t } = useTranslation();
  return <PageTableScreen title={t('bindRecord')} store={useLocalStore<RFIDBindRecordStore>()} />;
}, RFIDBindRecordStore);
