import { withLocalStore } from '@client/base/container/storeContainer';
import { ReloadingReport } from '../ReloadingReport';
import { TransferOutByRequireGoodsStore } from './TransferOutByRequireGoodsStore';

export const TransferOutByRequireGoodsScreen = withLocalStore(
  () => <ReloadingReport event="TransferOutByRequireSuccess" />,
  TransferOutByRequireGoodsStore,
);
