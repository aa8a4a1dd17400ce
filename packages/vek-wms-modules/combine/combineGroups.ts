import type { CombineGroup, OrderSkuRow, PickedGoodsRow } from '@client/contract/pickingBills';

type CombineDetail = CombineGroup['combineDetails'][number];

/** What a picking bill shows when it is unfolded. Loaded on demand. */
interface BillState {
  skuRows?: readonly OrderSkuRow[];
  pickingRows?: readonly PickedGoodsRow[];
}

export interface CombineBill extends CombineDetail {
  __checked?: boolean;
}

/** The picking bills of one customer, shop and address, with what the user has checked and unfolded. */
export interface CombineRow extends Omit<CombineGroup, 'combineDetails'> {
  combineDetails: readonly CombineBill[];
  __expand?: boolean;
  __billState?: Readonly<Record<string, BillState>>;
}

type Groups = readonly CombineRow[];

export const buildCombineGroupKey = ({ bizOwnerId, shopId, addressId, address }: CombineRow): string =>
  [bizOwnerId, shopId, addressId, address].join('_');

export const checkedBills = ({ combineDetails }: CombineRow): CombineBill[] =>
  combineDetails.filter(({ __checked }) => __checked);

/** Replaces one group. An index outside the list leaves the list as it is. */
function change(groups: Groups, index: number, changeOf: (group: CombineRow) => Partial<CombineRow>): Groups {
  if (!groups[index]) return groups;
  return groups.map((group, at) => (at === index ? { ...group, ...changeOf(group) } : group));
}

/** "mixed": some, but not all, of the group's bills are checked. */
export function isGroupChecked(group: CombineRow): boolean | 'mixed' {
  const checked = checkedBills(group).length;
  return checked > 0 && (checked === group.combineDetails.length || 'mixed');
}

/** Checks all bills of a group, or none if all are checked. */
export const toggleGroupChecked = (groups: Groups, index: number): Groups =>
  change(groups, index, (group) => {
    const __checked = isGroupChecked(group) !== true;
    return { combineDetails: group.combineDetails.map((bill) => ({ ...bill, __checked })) };
  });

export function toggleDetailChecked(groups: Groups, index: number, billIndex: number): Groups {
  if (!groups[index]?.combineDetails[billIndex]) return groups;
  return change(groups, index, ({ combineDetails }) => ({
    combineDetails: combineDetails.map((bill, at) =>
      at === billIndex ? { ...bill, __checked: !bill.__checked } : bill,
    ),
  }));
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
