import type { CombineGroup, OrderSkuRow, PickedGoodsRow } from '@client/contract/pickingBills';

export type CombineBill = CombineGroup['combineDetails'][number];

/** What a picking bill shows when it is unfolded. Loaded on demand. */
interface BillState {
  skuRows?: readonly OrderSkuRow[];
  pickingRows?: readonly PickedGoodsRow[];
}

/** The picking bills of one customer, shop and address, with what the user has unfolded. */
export interface CombineRow extends CombineGroup {
  __expand?: boolean;
  __billState?: Readonly<Record<string, BillState>>;
}

type Groups = readonly CombineRow[];

export const buildCombineGroupKey = ({ bizOwnerId, shopId, addressId, address }: CombineRow): string =>
  [bizOwnerId, shopId, addressId, address].join('_');

/** Replaces one group. An index outside the list leaves the list as it is. */
function change(groups: Groups, index: number, changeOf: (group: CombineRow) => Partial<CombineRow>): Groups {
  if (!groups[index]) return groups;
  return groups.map((group, at) => (at === index ? { ...group, ...changeOf(group) } : group));
}

export const toggleGroupExpand = (groups: Groups, index: number): Groups =>
  change(groups, index, ({ __expand }) => ({ __expand: !__expand }));

export const updateBillState = (
  groups: Groups,
  index: number,
  pickingBillId: string,
  patch: BillState,
): Groups =>
  change(groups, index, ({ __billState }) => ({
    __billState: { ...__billState, [pickingBillId]: { ...__billState?.[pickingBillId], ...patch } },
  }));
