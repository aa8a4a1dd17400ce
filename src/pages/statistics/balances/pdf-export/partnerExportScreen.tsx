/*
 * Makes an export screen for a given partner store. The route's id starts the lookup of the
 * partner's name, while the form can already be used, and the name only goes into the title of the
 * document.
 */
import { type StoreClass, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import type { StatementParams } from '../lines/StatementParams';
import type { PartnerPdfExportStore } from './PartnerPdfExportStore';
import { StatementExportPage } from './StatementExportPage';

interface PartnerExportProps {
  route: { params?: StatementParams };
}

const PartnerExport = observer(function PartnerExport({ route: { params } }: PartnerExportProps) {
  const store = useLocalStore<PartnerPdfExportStore>();
  const id = params?.dwid;
  useEffect(() => {
    // Without the name, the export works, too.
    if (id) store.loadDwxx(id).catch((error) => kwlog(`partner of the statement: ${error}`));
  }, [store, id]);
  // Read when the export starts, so a name that arrives after the first render is still used.
  const documentTitle = () => `${store.exportByTitle} ${store.getDwxx().name ?? ''}`;
  return <StatementExportPage store={store} params={params} documentTitle={documentTitle} />;
});

/** The page that exports the statement of one customer or provider. */
export const partnerExportScreen = (Store: StoreClass<PartnerPdfExportStore>) =>
  withLocalStore(PartnerExport, Store);
