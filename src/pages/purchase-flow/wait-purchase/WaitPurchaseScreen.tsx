/*
 * Shows the report of goods still to be received and ties it to the event that the form emits
 * after saving.
 */
import { withLocalStore } from '@client/base/container/storeContainer';
import { ReloadingReport } from '@/components/report/ReloadingReport';
import { WaitPurchaseStore } from './WaitPurchaseStore';

export const WaitPurchaseScreen = withLocalStore(
  () => <ReloadingReport event="WaitPurchaseSuccess" />,
  WaitPurchaseStore,
);
