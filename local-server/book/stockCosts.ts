import Decimal from 'decimal.js';
import { amount, negated, sumOf } from '../core/numbers';
import { type Bill, type BillLine, type SkuIds, skuKey } from './Bill';
import type { Book } from './Book';
import { openingStockKind } from './kinds/openingStock';
import { purchaseKind } from './kinds/purchase';
import { endsOwed, saleKind } from './kinds/sale';
import { transferInKind } from './kinds/transferIn';
import { transferOutKind } from './kinds/transferOut';

/** The moving average of a SKU over all shops. */
interface Average {
  /** What one piece costs. Until the first purchase, the purchase price that the latest line was saved with. */
  cost: Decimal.Value;
  isBought: boolean;
  /** Changes of the stock. Adding them up only for a purchase at another price is several times faster. */
  nums: string[];
}

/** What one piece costs. */
export interface StockCosts {
  /** Per line of a valid bill, at the place of the bill in the book. */
  ofLines(bill: Bill): readonly Decimal.Value[];
  /** In stock, now. */
  ofSku(sku: SkuIds): Decimal.Value;
}

/** What pieces at such a cost are worth. Rounded, so that the sums of all groups agree. */
export const worthOf = (num: string, cost: Decimal.Value = 0) => amount(new Decimal(num).times(cost));

function addPurchase(average: Average, { num, realprice }: BillLine) {
  if (average.isBought && average.cost === realprice) return;
  const stock = sumOf(average.nums);
  average.nums = [stock];
  average.isBought = true;
  if (Number(stock) <= 0) {
    average.cost = realprice;
    return;
  }
  const value = new Decimal(stock).times(average.cost).plus(new Decimal(num).times(realprice));
  average.cost = value.dividedBy(new Decimal(stock).plus(num));
}

const newAverage = (): Average => ({ cost: 0, isBought: false, nums: [] });

/**
 * The costs of all goods, from one pass over the valid bills in the order of their first save. Purchases and opening
 * stock come in at the price on their line. All other goods come and go at the average, and leave it as it is.
 */
export function stockCosts(book: Book): StockCosts {
  const averages = new Map<string, Average>();
  const lineCosts = new Map<string, Decimal.Value[]>();
  const averageOf = (sku: SkuIds): Average => {
    const key = skuKey(sku);
    const known = averages.get(key);
    if (known) return known;
    const average = newAverage();
    averages.set(key, average);
    return average;
  };
  /** A credit for owed goods takes back the cost of their sale. */
  const creditedCost = ({ source }: BillLine) => {
    const sold = book.find(source?.billId);
    return sold && lineCosts.get(sold.id)?.[sold.lines.findIndex(({ id }) => id === source!.lineId)];
  };

  for (const bill of book.validBills()) {
    const { kind, lines } = bill;
    const moved = book.movementsOf(bill.id);
    // Goods that are delivered later are sold without a movement.
    if (!moved.length && kind !== saleKind) continue;
    const isPurchase = kind === purchaseKind || kind === openingStockKind;
    const ofLines = lines.map(averageOf);
    const costs = lines.map((line, index) => {
      const average = ofLines[index]!;
      if (isPurchase && Number(line.num) > 0) addPurchase(average, line);
      else if (!average.isBought) average.cost = line.cost;
      if (isPurchase) average.nums.push(line.num);
      return (endsOwed(line) && creditedCost(line)) || average.cost;
    });
    lineCosts.set(bill.id, costs);

    // Goods on their way to another shop stay in the average's stock until the receipt, which may lack some of them.
    if (isPurchase || kind === transferOutKind) continue;
    let index = 0;
    for (const { lineId, num } of moved) {
      if (lines[index]?.id !== lineId) index = lines.findIndex(({ id }) => id === lineId);
      ofLines[index]!.nums.push(num);
      index += 1;
    }
    const sent = kind === transferInKind ? book.find(bill.sourceId, transferOutKind)?.lines : undefined;
    for (const line of sent ?? []) averageOf(line).nums.push(negated(line.num));
  }

  return {
    ofLines: ({ id }) => lineCosts.get(id) ?? [],
    ofSku: (sku) => averages.get(skuKey(sku))?.cost ?? 0,
  };
}
