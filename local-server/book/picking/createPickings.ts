import type { PickingBillType } from '@client/contract/warehouse';
import type { AccountSet } from '../../core/AccountSet';
import { minus } from '../../core/numbers';
import { sumRows } from '../../core/sums';
import { type PickingWave, pickingWaves } from '../../seed/pickingWaves';
import { type Bill, type BillInput, type LineInput, type LocatedNum, skuKey } from '../Bill';
import type { Book, Submission } from '../Book';
import { freeNum, skusAtLocations } from '../goodsAtLocations';
import { pickingBillKind } from '../kinds/pickingBill';
import { byPriority, isPickedFrom, takeFrom } from '../LocationStock';
import { withNum } from '../lines';

export interface Picking extends Pick<BillInput, 'partnerId' | 'sourceId' | 'remark'> {
  billType: PickingBillType;
  /** The shop that sold the goods or sends them. */
  shopId: string;
  /** The warehouse. */
  stockShopId: string;
  /** With a transfer: the receiving shop. */
  receiverId?: string;
  /** `num` is what is to be picked. */
  lines: LineInput[];
}

export interface PickingOptions {
  pickerId?: string;
  /** The only locations to pick from. */
  locationIds?: string[];
  /** A location to pick from only what the others lack, up to its quantity. */
  lastResort?: LocatedNum;
}

/** One line per location that the goods are to be picked from. Returned goods are not picked. */
export function atLocations(
  book: Book,
  { stockShopId: shopId, lines }: Pick<Picking, 'stockShopId' | 'lines'>,
  { locationIds, lastResort }: PickingOptions,
): LineInput[] {
  const stock = skusAtLocations(book, shopId, lines);
  const planned: LineInput[] = [];
  for (const line of lines) {
    const available: LocatedNum[] = stock
      .filter((goods) => skuKey(goods) === skuKey(line))
      .filter(({ locationId }) => locationId !== lastResort?.locationId)
      .filter(({ locationId }) => isPickedFrom(locationId, locationIds))
      .map((goods) => {
        const { locationId } = goods;
        const isHere = (one: LineInput) =>
          skuKey(one) === skuKey(line) && one.extra['wmsLocatId'] === locationId;
        return { locationId, num: minus(freeNum(goods), sumRows(planned, 'num', isHere)) };
      })
      .sort(byPriority);
    if (lastResort) available.push(lastResort);
    for (const { locationId, num } of takeFrom(available, line.num)) {
      planned.push(withNum({ ...line, extra: { ...line.extra, wmsLocatId: locationId } }, num));
    }
  }
  return planned;
}

function postPicking(book: Book, picking: Picking, options: PickingOptions, submission: Submission): Bill {
  const { billType, receiverId, ...head } = picking;
  return book.post(
    pickingBillKind,
    {
      ...head,
      lines: atLocations(book, picking, options),
      extra: { billType, ...(receiverId && { receiverId }) },
    },
    submission,
  );
}

/** Posts picking bills that form one picking task. */
export function createPickings(
  book: Book,
  set: AccountSet,
  pickings: Picking[],
  submission: Submission,
  options: PickingOptions = {},
): Bill[] {
  // A hashkey names one bill.
  const { hashkey: _, ...author } = submission;
  const bills = pickings.map((picking, index) =>
    postPicking(book, picking, options, index ? author : submission),
  );
  addWave(set, bills, options.pickerId);
  return bills;
}

export function addWave(set: AccountSet, bills: Bill[], pickerId = ''): void {
  const waves = set.table(pickingWaves);
  waves.add({
    billNo: `BC${String(waves.all().length + 1).padStart(6, '0')}`,
    billIds: bills.map(({ id }) => id),
    assignStaffId: pickerId,
    remark: '',
  });
}

export const waveOf = (set: AccountSet, { id }: Bill): PickingWave | undefined =>
  set
    .table(pickingWaves)
    .all()
    .find(({ billIds }) => billIds.includes(id));
