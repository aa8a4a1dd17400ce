import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { CombineGroup } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { askAboutHidden } from '@client/vek-component/line-choice/askAboutHidden';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { chosenParts, type RowParts } from '@client/vek-component/refresh-list/rowParts';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { WmsApi } from '../WmsApi';
import {
  buildCombineGroupKey,
  type CombineBill,
  type CombineRow,
  toggleGroupExpand,
  updateBillState,
} from './combineGroups';

type CombineQuery = Parameters<typeof WmsApi.findPickingDeliveryCombineList>[0]['jsonParam'];

interface CombineResult {
  data?: { rows: CombineGroup[] };
}

/** Picking bills by customer, shop and address, from which the user chooses those to combine. */
export abstract class CombineByCustomerStore extends RefreshListStore<CombineRow, CombineResult> {
  /** All groups come in one page. */
  override readonly pageSize = 10_000;
  invId: Id = '';
  /** The ids of the checked picking bills. */
  private readonly checkedIds = observable.set<string>();

  constructor() {
    super();
    makeObservable(this);
    this.sortOptions = sortItemsOf([
      ['bizOwnerName', i18n.t('customerField')],
      ['optime', i18n.t('updatedTime')],
    ]);
  }

  /** What the list of this kind asks for besides the search and the order. */
  protected abstract get scope(): Partial<CombineQuery>;

  protected requestPage(): Promise<CombineResult> {
    const sort = this.sortOptions.find(({ selected }) => selected);
    return WmsApi.findPickingDeliveryCombineList({
      pageNo: 1,
      pageSize: this.pageSize,
      jsonParam: {
        invId: this.invId,
        includeSingle: 1,
        keyWord: this.searchKey,
        orderBy: sort?.key,
        // This operation expects a string, unlike the other lists.
        orderByDesc: sort?.sortMode === 1 ? 'true' : 'false',
        ...this.scope,
      },
    });
  }

  protected override keyOf(group: CombineRow) {
    return buildCombineGroupKey(group);
  }

  protected override get parts(): RowParts<CombineRow, CombineBill> {
    return {
      keyOf: buildCombineGroupKey,
      partsOf: ({ combineDetails }) => combineDetails,
      idOf: ({ pickingBillId }) => pickingBillId,
      isChosen: (bill) => this.isChecked(bill),
      withParts: (group, bills) => ({ ...group, combineDetails: [...bills] }),
    };
  }

  isChecked({ pickingBillId }: CombineBill): boolean {
    return this.checkedIds.has(pickingBillId);
  }

  /** "mixed": some, but not all, of the group's bills are checked. */
  isGroupChecked({ combineDetails }: CombineRow): boolean | 'mixed' {
    if (!combineDetails.some((bill) => this.isChecked(bill))) return false;
    return combineDetails.every((bill) => this.isChecked(bill)) || 'mixed';
  }

  /** The groups with checked bills, without their other bills. */
  @computed get checkedGroups(): readonly CombineRow[] {
    return chosenParts([...this.list, ...this.unlisted], this.parts);
  }

  /** The checked groups to combine. Asks about those that a search hides. Resolves with nothing if the user cancels. */
  async groupsToBook(): Promise<readonly CombineRow[] | undefined> {
    const answer = await askAboutHidden(this.unlisted.map(({ bizOwnerName }) => bizOwnerName));
    return answer && (answer === 'all' ? this.checkedGroups : chosenParts(this.list, this.parts));
  }

  /** Checks all bills of a group, or none if all are checked. */
  toggleGroup(index: number) {
    const group = this.list[index];
    if (group) this.check(group.combineDetails, this.isGroupChecked(group) !== true);
  }

  toggleBill(index: number, billIndex: number) {
    const bill = this.list[index]?.combineDetails[billIndex];
    if (bill) this.check([bill], !this.isChecked(bill));
  }

  @action private check(bills: readonly CombineBill[], isChecked: boolean) {
    for (const { pickingBillId } of bills) {
      if (isChecked) this.checkedIds.add(pickingBillId);
      else this.checkedIds.delete(pickingBillId);
    }
  }

  /** The bills of the groups have become others. */
  protected onMerged(groups: readonly CombineRow[]) {
    this.check(
      groups.flatMap(({ combineDetails }) => combineDetails),
      false,
    );
    void this.reload();
  }

  @action toggleExpand(index: number) {
    this.list = toggleGroupExpand(this.list, index);
  }

  /** Loads the goods of one picking bill, and with `withOrder` the progress of its order. */
  async loadBill(pickingBillId: string, withOrder: boolean): Promise<void> {
    try {
      const [goods, order] = await Promise.all([
        WmsApi.findMergedByMatDetList({ pickingBillIds: pickingBillId }),
        withOrder ? WmsApi.findOrderDetailSkuByPickingBill({ pickingBillId }) : undefined,
      ]);
      const patch = { pickingRows: goods.data?.rows ?? [], skuRows: order?.data?.rows };
      // The list may have been loaded again meanwhile.
      const index = this.list.findIndex(({ combineDetails }) =>
        combineDetails.some((bill) => bill.pickingBillId === pickingBillId),
      );
      runInAction(() => {
        this.list = updateBillState(this.list, index, pickingBillId, patch);
      });
    } catch (error) {
      toast.show((error as Error).message);
    }
  }
}
