import { injectable } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { Submission } from '@client/base/request/Submission';
import { groupBy } from '@client/base/util/groupBy';
import { LineChoice, type LineGroup } from '@client/vek-component/line-choice/LineChoice';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import { saleKind } from '@/billing/kinds/sale';
import { type EndableLine, endableKind } from './endableKinds';

/** What a bill still owes, and how much of it is to be ended. */
@injectable()
export class SaleFinshOweStore {
  billId = '';
  @observable billType = BillType.Sale;
  /** Unset until they have loaded. */
  @observable.ref lines?: readonly EndableLine[];

  readonly choice = new LineChoice<EndableLine, readonly EndableLine[]>(() => this.groups, {
    idOf: ({ detId }) => detId,
    startOf: ({ restNum }) => (this.kind.proposesAll ? numberOf(restNum) : 0),
    limitsOf: ({ restNum }) => ({ highest: numberOf(restNum) }),
    checkedAfterChange: (quantity) => quantity !== 0,
    quantityOnCheck: ({ restNum }, isChecked, scope) => {
      // Intended: a checked line keeps its quantity, and so do all lines of a sales bill.
      if (scope === 'line' || (scope === 'all' && this.kind.proposesAll)) return undefined;
      return isChecked ? numberOf(restNum) : 0;
    },
  });

  private readonly requests = new LatestRequest();
  private readonly submission = new Submission();

  constructor() {
    makeObservable(this);
  }

  get kind() {
    return endableKind(this.billType);
  }

  /** The lines by style. */
  @computed get groups(): LineGroup<EndableLine, readonly EndableLine[]>[] {
    // An object sorts its numeric keys, so the styles are in ascending order of their ids.
    const styles = Object.fromEntries(groupBy(this.lines ?? [], ({ styleId }) => styleId));
    return Object.entries(styles).map(([id, lines]) => ({ id, head: lines, lines }));
  }

  @action setBill(billId: string, billType: BillType) {
    this.billId = billId;
    this.billType = billType;
  }

  async load(): Promise<void> {
    const isNewest = this.requests.start();
    const lines = await this.kind.lines(this.billId);
    if (!isNewest()) return;
    runInAction(() => {
      this.lines = lines;
    });
  }

  /** Resolves with false if an earlier attempt was stored, of which the user has been told. */
  async finsh(): Promise<boolean> {
    const parts = this.choice.chosen
      .filter(({ quantity }) => quantity > 0)
      .map(({ line, quantity }) => ({ detId: line.detId, cancelNum: quantity }));
    const response = await this.submission.send(
      { parts },
      ({ hashkey }) => this.kind.end(this.billId, parts, hashkey),
      { marks: parts.map(({ detId }) => detId) },
    );
    // Intended: the endings of every kind of bill are announced with the event of sales bills.
    saleKind.event.emit({ pk: this.billId });
    return response !== undefined;
  }
}
