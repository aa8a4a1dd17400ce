import { withLocalStore } from '@client/base/container/storeContainer';
import { ReloadingReport } from '../ReloadingReport';
import { TransferOutCheckGoodsStore } from './TransferOutCheckGoodsStore';

export const TransferOutCheckGoodsScreen = withLocalStore(
  () => <ReloadingReport event="CheckGoodsSuccess" />,
  TransferOutCheckGoodsStore,
);
