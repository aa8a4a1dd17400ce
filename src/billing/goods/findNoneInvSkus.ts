/*
 * Finds sold-out goods on a bill by asking for the stock of all its styles in one request and
 * matching the answer to the lines by SKU key.
 */
import { container } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import { InventoryApi } from '@/core/api/InventoryApi';
import { UserStore } from '@/core/session/UserStore';
import { type BillLine, getSKUKey, isOtherCharge, joinSkuKey } from '../lines/billLine';

/** The taken lines whose SKU has no available stock in the user's shop. Empty when the request fails. */
export async function findNoneInvSkus(lines: readonly BillLine[]): Promise<BillLine[]> {
  // Returns and zero quantities take nothing from stock.
  const taken = lines.filter((line) => !isOtherCharge(line) && numberOf(line.num) > 0);
  if (!taken.length) return [];
  const { user } = container.resolve(UserStore);
  // A bound id counts only from two characters on; with '0' or none, the user's own invid is
  // queried.
  const bound = String(user?.shopDetailsMessage?.bindinvid ?? '');
  try {
    const { dataList = [] } = await container.resolve(InventoryApi).fetchCurrentInvList({
      pagesize: 0,
      search_sum: 0,
      propdresStyleFlag: 0,
      propdresStyleids: [...new Set(taken.map((line) => String(line.mat_propdres_styleid)))].join(','),
      invid: bound.length > 1 ? bound : user?.invid,
    });
    // A SKU that the answer lacks does not get in here, so it is not reported as sold out.
    const soldOut = new Set(
      dataList
        .filter(({ availStockNum }) => numberOf(availStockNum) <= 0)
        .map(({ styleid, colorid, sizeid }) => joinSkuKey(styleid, colorid, sizeid)),
    );
    return taken.filter((line) => soldOut.has(getSKUKey(line)));
  } catch (error) {
    kwlog(`findNoneInvSkus: ${error}`);
    return [];
  }
}
