import { withLocalStore } from '@client/base/container/storeContainer';
import { ReloadingReport } from '../ReloadingReport';
import { TransferInCheckGoodsStore } from './TransferInCheckGoodsStore';

export const TransferInCheckGoodsScreen = withLocalStore(
  () => <ReloadingReport event="CheckGoodsSuccess" />,
  TransferInCheckGoodsStore,
);
