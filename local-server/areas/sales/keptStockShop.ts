import type { BillBody } from '@client/contract/bills';
import type { Bill, BillInput } from '../../book/Bill';

/** The sales forms send the selling shop of a saved bill as `invid`. That does not bring its goods there. */
export const keptStockShop = (body: BillBody, stored: Bill | undefined): Pick<BillInput, 'stockShopId'> =>
  stored && !stored.isPending && String(body['invid']) === stored.shopId
    ? { stockShopId: stored.stockShopId }
    : {};
