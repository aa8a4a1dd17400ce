import type { LineInput } from '../../book/Bill';
import { locationCountKind } from '../../book/kinds/locationCount';
import { locationMoveKind } from '../../book/kinds/locationMove';
import { putAwayKind } from '../../book/kinds/putAway';
import { DEFAULT_LOCATION } from '../../book/LocationStock';
import { pricedLine } from '../../book/lines';
import { locationStockOf } from '../../book/stock';
import { filterRows } from '../../core/sums';
import { styles } from '../goods';
import { locations } from '../locations';
import { WAREHOUSE } from '../params';
import type { SampleTrade } from './SampleTrade';

const KEEPER = '106';
const SKUS_ON_FULL_SHELF = 25;

/** A location with several pages of goods, moves between locations, and counts and put-aways in their states. */
export function postLocationBills(trade: SampleTrade) {
  const { book, set } = trade;
  const head = { shopId: WAREHOUSE, staffId: KEEPER };
  const shelves = filterRows(set.table(locations).all(), { invId: WAREHOUSE });
  const [first, second, last] = [shelves[0], shelves[1], shelves.at(-1)];
  if (!first || !second || !last) return;
  // Computed once: each bill makes the book add up everything anew.
  const stock = locationStockOf(book, { shopId: WAREHOUSE });
  const linesAt = (locationId: string, num: string, most: number): LineInput[] =>
    stock
      .filter((goods) => goods.locationId === locationId && Number(goods.num) >= 8)
      .slice(0, most)
      .map((goods) => {
        const { purprice } = set.table(styles).get(goods.styleId);
        return pricedLine(goods, { num, price: purprice, cost: purprice });
      });

  const toFullShelf = { offLocatId: DEFAULT_LOCATION, onLocatId: last.id };
  trade.post(putAwayKind, {
    ...head,
    lines: linesAt(DEFAULT_LOCATION, '1', SKUS_ON_FULL_SHELF),
    extra: toFullShelf,
  });
  const between = { offLocatId: first.id, onLocatId: second.id };
  trade.post(locationMoveKind, { ...head, lines: linesAt(first.id, '1', 2), extra: between });
  if (set.param('wms_locat_on_need_confirm', WAREHOUSE) === '1') {
    const lines = linesAt(DEFAULT_LOCATION, '2', 2);
    trade.postWithoutStock(putAwayKind, { ...head, lines, extra: toFullShelf, isPending: true });
  }

  // Nothing differs, so that the stock of the sample shops stays as it was traded.
  const count = (isPending: boolean) => {
    const counted = { counted: '4', booked: '4' };
    const lines = linesAt(first.id, '0', 3).map((line) => ({ ...line, extra: counted }));
    const extra = { wmsLocatId: first.id };
    return trade.postWithoutStock(locationCountKind, { ...head, lines, extra, isPending }).id;
  };
  count(false);
  const [cancelled, rejected] = [count(true), count(true)];
  for (const id of [cancelled, rejected]) book.disable(id, { operatorId: KEEPER, time: trade.time });
  book.mark(rejected, { isAudited: false }, { operatorId: KEEPER, time: trade.time });
  count(true);
}
