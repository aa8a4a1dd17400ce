import { DEFAULT_LOCAT_ID, SALE_BACK_LOCAT_ID } from '@client/contract/warehouse';
import { type AccountSet, defineTable } from '../core/AccountSet';
import { nameOf } from '../core/names';
import { shops } from './organisation';

export interface Location {
  id: string;
  invId: string;
  name: string;
  /** The number on the location's label. */
  locatNo: string;
  capacity: string;
  delFlag: string;
  /** The submission that has created it. */
  hashkey?: string;
}

const NAMES = ['A-01', 'A-02', 'A-03', 'B-01', 'B-02', 'B-03'];

/** Every shop has the same six storage locations, numbered "HW0001" to "HW0006". */
export const locations = defineTable<Location>('locations', (set) =>
  set
    .table(shops)
    .all()
    .flatMap((shop, shopIndex) =>
      NAMES.map((name, index) => ({
        id: String(shopIndex * NAMES.length + index + 1),
        invId: shop.id,
        name,
        locatNo: `HW000${index + 1}`,
        capacity: '200',
        delFlag: '0',
      })),
    ),
);

/** The locations that every shop has besides its shelves. */
export const specialLocations = (set: AccountSet) => [
  { id: String(DEFAULT_LOCAT_ID), name: set.say(['默认库位', 'Default location']) },
  { id: String(SALE_BACK_LOCAT_ID), name: set.say(['销退库位', 'Customer returns']) },
];

export const locationName = (set: AccountSet, id: string): string =>
  specialLocations(set).find((special) => special.id === id)?.name ?? nameOf(set, locations, id);

/** The place of a location on the way through a warehouse. Goods that are on no shelf come last. */
export function locationOrder(set: AccountSet): (id: string) => number {
  const places = new Map(
    set
      .table(locations)
      .all()
      .map(({ id }, place) => [id, place]),
  );
  return (id) => places.get(id) ?? places.size;
}
