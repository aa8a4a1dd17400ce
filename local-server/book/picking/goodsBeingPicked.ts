import { PickingBillFlag } from '@client/contract/warehouse';
import { minus } from '../../core/numbers';
import type { Bill, BillLine, SkuIds } from '../Bill';
import type { Book } from '../Book';
import { locationIn } from '../effects';
import { pickedNum, pickingBillKind } from '../kinds/pickingBill';
import { trackedLines } from '../progress';
import { isConfirmed } from './pickGoods';

/** Pieces that are still in stock, but no longer available. */
export interface GoodsBeingPicked extends SkuIds {
  /** The shop or warehouse, as in `StockMovement`. */
  shopId: string;
  locationId: string;
  num: string;
  /** The part of `num` that a picker has taken from the location already. */
  taken: string;
}

/** What a picker has taken from the location of a line. */
export const takenNum = ({ marks }: Bill, line: BillLine) =>
  marks.picking === PickingBillFlag.Picked || isConfirmed(line) ? pickedNum(line) : '0';

function goodsOf(book: Book): GoodsBeingPicked[] {
  const linesOf = trackedLines(book);
  return book
    .validBills(pickingBillKind)
    .filter(({ marks }) => !marks.mergedInto)
    .flatMap((bill) =>
      linesOf(bill).map((line) => {
        const { styleId, colorId, sizeId, delivered } = line;
        const isFinished = bill.marks.picking === PickingBillFlag.Picked;
        const picked = takenNum(bill, line);
        const locationId = locationIn('wmsLocatId', bill, line);
        return {
          shopId: bill.stockShopId,
          locationId,
          styleId,
          colorId,
          sizeId,
          num: minus(isFinished ? picked : line.num, delivered),
          taken: minus(picked, delivered),
        };
      }),
    )
    .filter(({ num }) => Number(num) > 0);
}

/** The goods that picking bills reserve until they are sent, also those of no order. */
export const goodsBeingPicked = (book: Book) => book.cached(goodsOf);
