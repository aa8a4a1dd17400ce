import { type PickingLocation, type PickingRow, rowIdOf } from './PickingStore';

export type LocationItem =
  | { type: 'location'; key: string; locat: PickingLocation }
  | { type: 'style'; key: string; rows: PickingRow[] }
  | { type: 'row'; key: string; row: PickingRow };

/** The rows of a location, each style below its head. */
function itemsOf({ id, details }: PickingLocation): LocationItem[] {
  return details.flatMap((row, index): LocationItem[] => {
    const item: LocationItem = { type: 'row', key: `row_${rowIdOf(row)}`, row };
    if (index > 0 && details[index - 1]!.styleid === row.styleid) return [item];
    const rows = details.filter(({ styleid }) => styleid === row.styleid);
    return [{ type: 'style', key: `style_${id}_${row.styleid}`, rows }, item];
  });
}

/** What the page by location lists. Several locations have heads of their own. */
export const locationItems = (locats: readonly PickingLocation[], hasHeads: boolean): LocationItem[] =>
  locats.flatMap((locat) => [
    ...(hasHeads ? [{ type: 'location' as const, key: `location_${locat.id}`, locat }] : []),
    ...itemsOf(locat),
  ]);
