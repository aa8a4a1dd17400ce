import { injectable } from '@client/base/container/storeContainer';
import { action, makeObservable, observable } from 'mobx';
import { BillCenterItemType } from './BillCenterItemType';
import type { NavItem } from './NavItem';

/** The bill centre's page: the kind of bill that it shows, and what the kind adds to its header. */
@injectable()
export class BillCenterStore {
  @observable type = BillCenterItemType.sale;
  @observable.ref navItems: readonly NavItem[] = [];

  constructor() {
    makeObservable(this);
  }

  @action setType(type: BillCenterItemType): void {
    this.type = type;
  }

  /** Replaces what stands at the right of the header. */
  @action setNavItem(items: readonly NavItem[]): void {
    this.navItems = items;
  }
}
