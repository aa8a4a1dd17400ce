/*
 * Shows the waiting requisitions from a store of its own, and loads them again once an answer was
 * saved.
 */
import { withLocalStore } from '@client/base/container/storeContainer';
import { ReloadingReport } from '@/components/report/ReloadingReport';
import { TransferOutByRequireGoodsStore } from './TransferOutByRequireGoodsStore';

export const TransferOutByRequireGoodsScreen = withLocalStore(
  () => <ReloadingReport event="TransferOutByRequireSuccess" />,
  TransferOutByRequireGoodsStore,
);
