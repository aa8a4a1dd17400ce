/*
 * Connects the export page for a parent customer to its store and passes the route parameters
 * through.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { CustomerBySuperDetailPdfExportStore } from './CustomerBySuperDetailPdfExportStore';
import { StatementExportPage } from './StatementExportPage';

/**
 * Kept outside the component, so every rendering hands over the same object.
 */
const WITH_CHILDREN = { withChildren: 1 };

/**
 * The title is given as a function, so the store's current exportByTitle is read when the page
 * calls it.
 */
const ParentExport = observer(function ParentExport({
  route: { params },
}: ScreenProps<'CustomerBySuperDetailPdfExport'>) {
  const store = useLocalStore<CustomerBySuperDetailPdfExportStore>();
  return (
    <StatementExportPage
      store={store}
      params={params}
      extraParams={WITH_CHILDREN}
      documentTitle={() => store.exportByTitle}
    />
  );
});

export const CustomerBySuperDetailPdfExportScreen = withLocalStore(
  ParentExport,
  CustomerBySuperDetailPdfExportStore,
);
