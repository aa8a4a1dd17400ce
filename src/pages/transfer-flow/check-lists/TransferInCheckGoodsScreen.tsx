import { withLocalStore } from '@client/base/container/storeContainer';
import { ReloadingReport } from '@/components/report/ReloadingReport';
import { TransferInCheckGoodsStore } from './TransferInCheckGoodsStore';

export const TransferInCheckGoodsScreen = withLocalStore(
  () => <ReloadingReport event="CheckGoodsSuccess" />,
  TransferInCheckGoodsStore,
);
