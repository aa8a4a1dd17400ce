import type { SyncType } from '@client/contract/baseData';
import { action, computed, makeObservable, observable } from 'mobx';

interface Load {
  received: number;
  /** Absent until the server has told. */
  total?: number;
  isOver?: boolean;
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
    let received = 0;
    let total = 0;
    for (const load of this.loads.values()) {
      // With a total still to come the figure would fall back.
      if (load.total === undefined && !load.isOver) return undefined;
      received += load.received;
      total += load.total ?? 0;
    }
    return total < LEAST_ROWS ? undefined : Math.min(100, Math.floor((100 * received) / total));
  }

  @action report(type: SyncType, received: number, total?: number): void {
    this.loads.set(type, { received, total });
  }

  /** A table stays in the sum until all are through. */
  @action end(type: SyncType): void {
    const load = this.loads.get(type);
    if (load) this.loads.set(type, { ...load, isOver: true });
    if ([...this.loads.values()].every(({ isOver }) => isOver)) this.loads.clear();
  }
}
