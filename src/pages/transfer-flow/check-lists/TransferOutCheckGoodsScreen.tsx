import { withLocalStore } from '@client/base/container/storeContainer';
import { ReloadingReport } from '@/components/report/ReloadingReport';
import { TransferOutCheckGoodsStore } from './TransferOutCheckGoodsStore';

export const TransferOutCheckGoodsScreen = withLocalStore(
  () => <ReloadingReport event="CheckGoodsSuccess" />,
  TransferOutCheckGoodsStore,
);
