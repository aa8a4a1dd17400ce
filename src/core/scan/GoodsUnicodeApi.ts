/*
 * Asks the server about one unique code, either for its goods or for its bills; both requests
 * carry the code as `uniCode`.
 */
import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { scanOps } from '@client/contract/scan';

@singleton()
export class GoodsUnicodeApi {
  fetchGoodsByUnicode(uniCode: string) {
    return send(scanOps.goodsOfUniCode, { uniCode });
  }
  fetchGoodsUnicodeFlow(uniCode: string) {
    return send(scanOps.billsOfUniCode, { uniCode });
  }
}
