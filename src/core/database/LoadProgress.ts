import type { SyncType } from '@client/contract/baseData';
import { action, computed, makeObservable, observable } from 'mobx';

interface Load {
  written: number;
  total: number;
  isOver: boolean;
}

/** Below this a load is over before anybody could read its progress. */
const LEAST_ROWS = 5000;

/** How far the tables are that are being loaded whole. */
export class LoadProgress {
  @observable.shallow private loads = new Map<SyncType, Load>();

  constructor() {
    makeObservable(this);
  }

  /** Whole per cent; absent when nothing large is being loaded. */
  @computed get percent(): number | undefined {
    const sum = (field: 'written' | 'total') =>
      [...this.loads.values()].reduce((all, load) => all + load[field], 0);
    const total = sum('total');
    return total < LEAST_ROWS ? undefined : Math.floor((100 * sum('written')) / total);
  }

  @action report(type: SyncType, written: number, total: number): void {
    this.loads.set(type, { written, total, isOver: false });
  }

  /** A table stays in the sum until all are through, so that the figure never falls back. */
  @action end(type: SyncType): void {
    const load = this.loads.get(type);
    if (load) this.loads.set(type, { ...load, isOver: true });
    if ([...this.loads.values()].every(({ isOver }) => isOver)) this.loads.clear();
  }
}
