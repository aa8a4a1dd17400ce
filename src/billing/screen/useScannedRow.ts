import { type RowFinder, showRow } from '@client/vek-component/list/showRow';
import { type RefObject, useEffect } from 'react';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { type ListRow, showsLine } from '../lines/listRows';
import type { GoodsRowOptions } from '../widgets/goods/SkuListCell';

export const isStyleRow = ({ itemType }: ListRow): boolean => itemType === 'spu';

/** Shows each bill from its top, and brings the line of each scan into view. Call it in an observer. */
export function useScannedRow(
  list: RefObject<RowFinder | null>,
  store: CoreBillFormStore,
  options: GoodsRowOptions,
): void {
  const scanned = options.currentRow?.() ?? store.scanner.scannedRow;
  // A saved bill that loads again keeps its place.
  const bill = store.getModel().pk ?? store.scanner.bill;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another bill starts at its top
  useEffect(() => {
    list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [list, bill]);
  useEffect(() => {
    if (scanned) showRow<ListRow>(list, (row) => showsLine(row, scanned.rowKey), isStyleRow);
  }, [list, scanned]);
}
