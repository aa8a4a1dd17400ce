import { DEFAULT_LOCAT_ID, SALE_BACK_LOCAT_ID } from '@client/contract/warehouse';
import { minus, negated, sumOf } from '../core/numbers';
import { sumRows } from '../core/sums';
import { type Bill, type BillLine, type LocatedNum, type SkuIds, skuKey } from './Bill';
import type { StockChange } from './entries';

export const DEFAULT_LOCATION = String(DEFAULT_LOCAT_ID);
export const RETURNS_LOCATION = String(SALE_BACK_LOCAT_ID);

type LocatedChange = Required<StockChange>;

const isOut = ({ num }: { num: string }) => Number(num) < 0;

const keyOf = (change: SkuIds & { shopId: string }) => `${change.shopId}_${skuKey(change)}`;

function addTo(nums: Map<string, string>, key: string, num: string) {
  const before = nums.get(key);
  nums.set(key, before ? sumOf([before, num]) : num);
}

/** Goods are taken from the shelves first, and returned goods last. */
const lastResorts = [DEFAULT_LOCATION, RETURNS_LOCATION];
export const byPriority = (a: LocatedNum, b: LocatedNum) =>
  lastResorts.indexOf(a.locationId) - lastResorts.indexOf(b.locationId);

/** Whether goods are picked from a location. Returned goods are picked only if their location was chosen. */
export const isPickedFrom = (locationId: string, chosen: readonly string[] = []) =>
  chosen.length ? chosen.includes(locationId) : locationId !== RETURNS_LOCATION;

/** Takes `needed` pieces from the locations in their order. What they lack is missing at the default location. */
export function takeFrom(available: readonly LocatedNum[], needed: string): LocatedNum[] {
  const taken = new Map<string, string>();
  let missing = needed;
  for (const { locationId, num } of [...available, { locationId: DEFAULT_LOCATION, num: needed }]) {
    const part = Number(num) < Number(missing) ? num : missing;
    if (Number(part) <= 0) continue;
    taken.set(locationId, sumOf([taken.get(locationId), part]));
    missing = minus(missing, part);
  }
  return [...taken].map(([locationId, num]) => ({ locationId, num }));
}

/** Lists the locations that goods of `locationId` have been moved to, the latest first. */
export type MovedTo = (locationId: string) => readonly string[];

/**
 * The moves that fill the locations below 0 from those that hold goods, as far as these go. The missing pieces are most
 * likely where goods were last moved to. Those that pickers were sent for are taken last.
 */
function refillsOf(nums: readonly LocatedNum[], reserved: readonly LocatedNum[], movedTo: MovedTo) {
  const filled = nums.filter(({ num }) => Number(num) > 0).sort(byPriority);
  const free = filled.map(({ locationId, num }) => {
    const rest = minus(num, sumRows(reserved, 'num', { locationId }));
    return { locationId, num: Number(rest) > 0 ? rest : '0' };
  });
  const held = filled.map(({ locationId, num }, index) => ({
    locationId,
    num: minus(num, free[index]!.num),
  }));
  return nums.filter(isOut).flatMap(({ locationId: onLocatId, num }) => {
    const latest = movedTo(onLocatId);
    const rankOf = ({ locationId }: LocatedNum) =>
      latest.includes(locationId) ? latest.indexOf(locationId) : latest.length;
    const byLatest = (one: LocatedNum, other: LocatedNum) => rankOf(one) - rankOf(other);
    let missing = negated(num);
    return [...free.toSorted(byLatest), ...held.toSorted(byLatest)].flatMap((source) => {
      const part = Number(source.num) < Number(missing) ? source.num : missing;
      if (Number(part) <= 0) return [];
      source.num = minus(source.num, part);
      missing = minus(missing, part);
      return { offLocatId: source.locationId, onLocatId, num: part };
    });
  });
}

/** The bill with the locations of its goods on the lines. */
export function withLocations(bill: Bill, changes: LocatedChange[]): Bill {
  // Copying the lines of the opening stock would take long, and it lies where goods come in by default.
  const isUsual = changes.every((change) => change.locationId === DEFAULT_LOCATION && !isOut(change));
  if (isUsual && !bill.lines.some(({ locations }) => locations)) return bill;
  const byLine = new Map<string, LocatedNum[]>();
  for (const { lineId, locationId, num } of changes) {
    const others = byLine.get(lineId);
    if (others) others.push({ locationId, num });
    else byLine.set(lineId, [{ locationId, num }]);
  }
  return { ...bill, lines: bill.lines.map((line) => ({ ...line, locations: byLine.get(line.id) })) };
}

/** What lies at each storage location. Updated with every bill, so that a save needn't add up the whole book. */
export class LocationStock {
  /** By shop and SKU. */
  private readonly atDefault = new Map<string, string>();
  /** By shop and SKU, then by location. */
  private readonly elsewhere = new Map<string, Map<string, string>>();

  /** `reservedAt` returns what picking bills hold of a SKU. */
  constructor(
    private readonly isWarehouse: (shopId: string) => boolean,
    private readonly reservedAt: (sku: SkuIds & { shopId: string }) => LocatedNum[],
  ) {}

  /** Adds the changes of a bill, each at its location. Goods that left before are taken from where they were. */
  book(bill: Bill, changes: StockChange[]): LocatedChange[] {
    const lines = new Map(bill.lines.map((line) => [line.id, line]));
    return changes.flatMap((change) => {
      const located = this.locate(bill, lines.get(change.lineId)!, change);
      for (const part of located) this.add(part);
      return located;
    });
  }

  withdraw(changes: readonly LocatedChange[]) {
    for (const change of changes) this.add({ ...change, num: negated(change.num) });
  }

  /** The moves that bring the locations of a SKU from below 0 to 0, if it lies elsewhere. */
  refills(sku: SkuIds & { shopId: string }, movedTo: MovedTo) {
    const elsewhere = this.elsewhere.get(keyOf(sku));
    if (!elsewhere) return [];
    const nums = [...elsewhere, [DEFAULT_LOCATION, this.atDefault.get(keyOf(sku)) ?? '0'] as const].map(
      ([locationId, num]) => ({ locationId, num }),
    );
    return nums.some(isOut) ? refillsOf(nums, this.reservedAt(sku), movedTo) : [];
  }

  private locate(bill: Bill, line: BillLine, change: StockChange): LocatedChange[] {
    const at = (locationId: string) => [{ ...change, locationId }];
    if (change.locationId) return at(change.locationId);
    const chosen = String(line.extra['wmsLocatId'] ?? bill.extra['wmsLocatId'] ?? '');
    if (!isOut(change)) {
      const takesReturns = bill.kind.takesReturns && this.isWarehouse(change.shopId);
      return at(chosen || (takesReturns ? RETURNS_LOCATION : DEFAULT_LOCATION));
    }
    // The forms send the default location for lines without one.
    if (chosen && chosen !== DEFAULT_LOCATION) return at(chosen);
    // Most goods lie on no shelf, and adding decimals is slow.
    if (!this.elsewhere.has(keyOf(change))) return at(DEFAULT_LOCATION);
    return this.sourcesOf(line, change).map(({ locationId, num }) => ({
      ...change,
      locationId,
      num: negated(num),
    }));
  }

  /** How many pieces to take from which location. Those that pickers were sent for are taken last. */
  private sourcesOf(line: BillLine, change: StockChange): LocatedNum[] {
    const kept = (line.locations ?? []).map(({ locationId, num }) => ({ locationId, num: negated(num) }));
    const key = keyOf(change);
    const reserved = this.reservedAt(change);
    const held = [
      ...(this.elsewhere.get(key) ?? []),
      [DEFAULT_LOCATION, this.atDefault.get(key) ?? '0'] as const,
    ].map(([locationId, num]) => ({
      locationId,
      num: minus(num, sumRows([...kept, ...reserved], 'num', { locationId })),
    }));
    return takeFrom([...kept, ...held.sort(byPriority), ...reserved], negated(change.num));
  }

  private add(change: LocatedChange) {
    const { locationId, num } = change;
    const key = keyOf(change);
    if (locationId === DEFAULT_LOCATION) {
      addTo(this.atDefault, key, num);
      return;
    }
    const nums = this.elsewhere.get(key) ?? new Map<string, string>();
    this.elsewhere.set(key, nums);
    addTo(nums, locationId, num);
  }
}
