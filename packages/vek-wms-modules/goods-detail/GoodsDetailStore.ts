import { decimalMath } from '@client/base/math/decimalMath';
import { groupBy } from '@client/base/util/groupBy';
import type { PickingGoods } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';

export interface DetailFact {
  title: string;
  value?: string;
  /** Can be copied. */
  needCopy?: boolean;
}

/** The lines of one style. */
export interface StyleSection<Line> {
  spu: Line;
  lines: readonly Line[];
  totalNum: number;
  /** All lines are counted. */
  isAllChecked: boolean;
}

/** The lines of a sent bill may have no ids of their own. */
const lineIdOf = ({ detId, matId }: PickingGoods) => detId ?? matId;

/** A picking bill or a bill that sent picked goods, with its goods by style and how many were counted. */
export abstract class GoodsDetailStore<
  Line extends PickingGoods = PickingGoods,
  Bill extends { details?: Line[] } = { details?: Line[] },
> {
  @observable.ref formModel?: Bill;
  /** What the user has counted here, by line. It is never sent. */
  @observable.ref private counts: ReadonlyMap<string, number> = new Map();
  @observable.ref private folded: ReadonlySet<string> = new Set();

  constructor() {
    makeObservable(this);
  }

  protected abstract fetchBill(id: Id): Promise<Bill | undefined>;

  /** The header fields of the bill. */
  abstract get basicItems(): readonly DetailFact[];

  /** The quantity that a style's total adds up. */
  abstract numOf(line: Line): number;

  /** Small texts under the colour and size of a line. */
  notesOf({ remark, origColorAndSize }: Line): readonly string[] {
    return [remark, origColorAndSize];
  }

  protected isListed(_line: Line): boolean {
    return true;
  }

  async loadForm(id: Id): Promise<void> {
    const bill = await this.fetchBill(id);
    runInAction(() => {
      this.formModel = bill;
      this.counts = new Map();
    });
  }

  @computed get skus(): readonly Line[] {
    return this.formModel?.details?.filter((line) => this.isListed(line)) ?? [];
  }

  @computed get sectionList(): readonly StyleSection<Line>[] {
    return [...groupBy(this.skus, ({ styleid }) => styleid).values()].map((lines) => ({
      spu: lines[0]!,
      lines,
      totalNum: decimalMath.plus(0, ...lines.map((line) => this.numOf(line))),
      isAllChecked: lines.every((line) => this.countOf(line) === line.actualNum),
    }));
  }

  countOf(line: Line): number {
    return this.counts.get(lineIdOf(line)) ?? line.verifyNum ?? 0;
  }

  @action handleCheckCountChanged(line: Line, count: number) {
    this.counts = new Map(this.counts).set(lineIdOf(line), count);
  }

  isExpanded({ spu }: StyleSection<Line>): boolean {
    return !this.folded.has(spu.styleid);
  }

  @action toggleExpanded({ spu: { styleid } }: StyleSection<Line>) {
    const folded = new Set(this.folded);
    if (!folded.delete(styleid)) folded.add(styleid);
    this.folded = folded;
  }

  get shouldCheckCount(): number {
    return decimalMath.plus(0, ...this.skus.map(({ actualNum }) => actualNum));
  }

  get totalCheckCount(): number {
    return decimalMath.plus(0, ...this.skus.map((line) => this.countOf(line)));
  }
}
