import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { selectMatOps } from '@client/contract/selectMats';

/** The goods that can be put on a position. */
@singleton()
export class SimpleGoodsShelfApi {
  fetchGoodChooseList = sender(selectMatOps.goods);
}
