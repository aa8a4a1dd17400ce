/*
 * Checks purchase lines with negative numbers that take goods from the returns location. It works
 * out the place and location of each line, falling back on the stored bill, and passes the pieces
 * to `refuseMissing` together with what that bill had already taken.
 */
import { BillState } from '@client/contract/bills';
import type { PurchaseBillBody } from '@client/contract/purchaseBills';
import type { Id } from '@client/contract/session';
import { type Bill, type LineInput, skuKey } from '../../book/Bill';
import { RETURNS_LOCATION } from '../../book/LocationStock';
import type { Call } from '../../core/answer';
import { magnitude, negated } from '../../core/numbers';
import { sumRows } from '../../core/sums';
import { refuseMissing } from '../locations/locationBills';
import { stockShop } from '../selectMats/goodsList';
import { receiverOf } from './purchaseRecord';

/**
 * Refuses to send back more of the goods that customers have returned than lie there. Somebody else may have sent them
 * back already.
 */
export function refuseMissingReturns(call: Call, body: PurchaseBillBody, lines: LineInput[], stored?: Bill) {
  const deliverInvid = body['deliverInvid'] as Id | undefined;
  // A body without a shop leaves the bill where it is. The stored location is used only then or
  // for the same shop.
  const isSamePlace = stored && (!deliverInvid || String(deliverInvid) === receiverOf(stored));
  const locationId = body.wmsLocatId ?? (isSamePlace ? stored.extra['wmsLocatId'] : undefined);
  // The location of a line comes before that of the bill.
  const isFromReturns = ({ extra }: LineInput) =>
    String(extra['wmsLocatId'] ?? locationId) === RETURNS_LOCATION;
  const pieces = lines
    .filter((line) => Number(line.num) < 0 && isFromReturns(line))
    .map((line) => ({ ...line, num: magnitude(line.num) }));
  // A pending bill is not checked.
  if (!pieces.length || String(body.invalidflag) === BillState.pending) return;
  const invId = isSamePlace ? stored.stockShopId : stockShop(call, deliverInvid || body.shopid);
  const taken = (stored?.lines ?? []).flatMap(({ locations = [], ...line }) =>
    locations.map((part) => ({ ...part, key: skuKey(line) })),
  );
  // Credits an edit with its own earlier pieces: a stored part of -3 counts as 3.
  refuseMissing(call.set, { invId, offLocatId: RETURNS_LOCATION, pieces }, (sku) =>
    negated(sumRows(taken, 'num', { locationId: RETURNS_LOCATION, key: skuKey(sku) })),
  );
}
