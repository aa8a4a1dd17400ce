import { injectable } from '@client/base/container/storeContainer';
import { action, makeObservable, observable } from 'mobx';
import type { GatherFunctionParams, GatherSelection } from './GatherFunctionParams';
import { AggrregateType, type Hit, type HitKind, LocalSearch } from './LocalSearch';
import { OwedQuantities } from './OwedQuantities';
import { SearchStore } from './SearchStore';

const { Goods, Dwxx, Provider } = AggrregateType;

@injectable()
export class GatherFunctionStore extends SearchStore {
  @observable isSelectSearch = false;
  @observable isMultiple = false;
  /** Picks survive a new search, so that goods of several searches can be collected. */
  @observable.ref picked: Hit[] = [];

  constructor(
    engine: LocalSearch,
    private readonly owed: OwedQuantities,
  ) {
    super(engine, { historyKey: 'GatherSearchHistoryList', historyLength: 10, overviewSize: 10 });
    makeObservable(this);
  }

  /** The callers of the picker need goods even if the user may not open them. */
  get kinds(): HitKind[] {
    if (this.isSelectSearch) return [Goods, Dwxx];
    return ([Goods, Dwxx, Provider] as const).filter((kind) => this.engine.isGranted(kind));
  }

  get selection(): GatherSelection {
    return {
      type: this.picked[0]?.type === Dwxx ? 'customer' : 'goods',
      items: this.picked.map(({ id, name }) => ({ id, name })),
    };
  }

  @action setup({ isSelectSearch = false, isMultiple = false, showOwe }: GatherFunctionParams = {}) {
    this.isSelectSearch = isSelectSearch;
    this.isMultiple = isMultiple;
    if (showOwe) void this.owed.load();
  }

  owedOf(hit: Hit): string | undefined {
    return this.owed.of(hit);
  }

  isPicked(hit: Hit): boolean {
    return this.picked.some(({ type, id }) => type === hit.type && id === hit.id);
  }

  /** A pick has one kind, and only goods can be picked together. */
  @action toggle(hit: Hit) {
    if (this.isPicked(hit)) this.picked = this.picked.filter(({ id }) => id !== hit.id);
    else if (this.isMultiple && hit.type === Goods)
      this.picked = [...this.picked.filter(({ type }) => type === Goods), hit];
    else this.picked = [hit];
  }

  @action setMultiple(isMultiple: boolean): Promise<void> {
    this.isMultiple = isMultiple;
    if (!isMultiple) this.picked = this.picked.slice(-1);
    return this.engine.userStore.saveSearchMultipleValue(isMultiple);
  }
}
