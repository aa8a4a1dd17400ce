import type { SyncType } from '@client/contract/baseData';
import { action, computed, makeObservable, observable } from 'mobx';

interface Load {
  received: number;
  /** Undefined until the server has reported it. */
  total?: number;
  isOver?: boolean;
}

/** Smaller loads finish too quickly for progress to be useful. */
const LEAST_ROWS = 5000;

/** Progress of the tables that are being loaded in full. */
export class LoadProgress {
  @observable.shallow private loads = new Map<SyncType, Load>();

  constructor() {
    makeObservable(this);
  }

  /** An integer percentage; undefined when no large load is running. */
  @computed get percent(): number | undefined {
    let received = 0;
    let total = 0;
    for (const load of this.loads.values()) {
      // Wait for all totals, or the percentage would drop later.
      if (load.total === undefined && !load.isOver) return undefined;
      received += load.received;
      total += load.total ?? 0;
    }
    return total < LEAST_ROWS ? undefined : Math.min(100, Math.floor((100 * received) / total));
  }

  @action report(type: SyncType, received: number, total?: number): void {
    this.loads.set(type, { received, total });
  }

  /** A finished table counts towards the total until all have finished. */
  @action end(type: SyncType): void {
    const load = this.loads.get(type);
    if (load) this.loads.set(type, { ...load, isOver: true });
    if ([...this.loads.values()].every(({ isOver }) => isOver)) this.loads.clear();
  }
}
