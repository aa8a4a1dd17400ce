/*
 * Loads all figures of a section with one request and keeps them for the subclass to show. A
 * subclass supplies the request; load passes it to showFigures of the base class along with the
 * step that stores the response.
 */
import type { ServerResult } from '@client/contract/operation';
import type { StatisticsFilter } from '@client/contract/statistics';
import { makeObservable, observable } from 'mobx';
import type { PermissionSvc } from '@/core/params/PermissionSvc';
import type { UserStore } from '@/core/session/UserStore';
import { SectionStore } from './SectionStore';

/** A section whose figures come in one response. */
export abstract class OneRequestSectionStore<Figures extends object> extends SectionStore {
  /** Absent until the figures have loaded. */
  @observable.struct protected figures?: Partial<Figures>;

  constructor(userStore: UserStore, permissionSvc: PermissionSvc) {
    super(userStore, permissionSvc);
    makeObservable(this);
  }

  protected abstract request(params: {
    jsonParam: StatisticsFilter;
  }): Promise<ServerResult<Partial<Figures>>>;

  /**
   * Period and shop are read once, before the request is built. A shop id that is empty is left
   * out of the filter altogether.
   */
  load(): Promise<void> {
    const { dateParam, shopId } = this;
    return this.showFigures(
      () => this.request({ jsonParam: { ...dateParam, ...(shopId && { shopId }) } }),
      ({ data = {} }) => {
        // A response without data gives an empty object, which still counts as loaded, unlike
        // undefined.
        this.figures = data;
      },
    );
  }

  protected clear(): void {
    this.figures = undefined;
  }
}
