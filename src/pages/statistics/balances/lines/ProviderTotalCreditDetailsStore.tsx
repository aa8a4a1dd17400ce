/*
 * Configures the statement of one provider and puts a single export word in its header instead of
 * a menu. With isOfProvider set, the base class labels the sums as needed and actual payments and
 * treats them as cost.
 */
import { injectable, useLocalStore } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { reportScreen } from '@/components/report/reportScreen';
import { ProviderSumApi } from '@/core/api/ProviderSumApi';
import { useNavigation } from '@/core/navigation/useNavigation';
import { StatementLinesStore } from './StatementLinesStore';

/** The bills that changed the balance with a provider. */
@injectable()
export class ProviderTotalCreditDetailsStore extends StatementLinesStore {
  constructor(api: ProviderSumApi) {
    super({
      title: 'statementDetails',
      request: api.fetchProviderTotalCreditDetails,
      isOfProvider: true,
      opens: ({ id: pk }) => ({
        screen: 'ProviderTotalCreditDetailsForm',
        payLoad: { pk, title: i18n.t('statementDetails') },
      }),
    });
  }
}

/**
 * Rendered in the header of the screen below, where useLocalStore() gives it the statement's
 * store.
 */
function ExportWord() {
  const { t } = useTranslation();
  const { navigate } = useNavigation();
  const store = useLocalStore<StatementLinesStore>();
  // Passes a copy of the parameters as the page received them. Dates chosen in the filter since
  // then are not included.
  const open = () => navigate('ProviderTotalCreditDetailsPdfExport', { ...store.params });
  return <HeaderWord text={t('_table.accountChecking')} onPress={open} />;
}

export const ProviderTotalCreditDetailsScreen = reportScreen(ProviderTotalCreditDetailsStore, {
  isSplit: false,
  headerItem: <ExportWord />,
});
