/*
 * Shows the export page for a customer's statement in one shop. The local store holds the form,
 * the shared page draws it and sends the request, and this component adds only the title of the
 * document.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { CustomerShopCreditDetailsPdfExportStore } from './CustomerShopCreditDetailsPdfExportStore';
import { checkedOption } from './ExportForm';
import { StatementExportPage } from './StatementExportPage';

const ShopStatementExport = observer(function ShopStatementExport({
  route: { params },
}: ScreenProps<'CustomerShopCreditDetailsPdfExport'>) {
  const store = useLocalStore<CustomerShopCreditDetailsPdfExportStore>();
  // A function, so the title names the template that is checked when the export starts, followed
  // by the title from the route.
  const documentTitle = () => `${checkedOption(store.exportItems)?.title ?? ''} ${params?.title ?? ''}`;
  return <StatementExportPage store={store} params={params} documentTitle={documentTitle} />;
});

export const CustomerShopCreditDetailsPdfExportScreen = withLocalStore(
  ShopStatementExport,
  CustomerShopCreditDetailsPdfExportStore,
);
