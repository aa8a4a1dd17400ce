/*
 * Fetches the departments as nodes for a tree list and keeps the status of the load beside them. A
 * failure is reported twice: as `failed` for the view and as a rejected promise for the caller.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { DepartmentNode } from '@client/contract/departments';
import { action, makeObservable, observable } from 'mobx';
import type { TreeNode } from '@/components/tree-check-list/treeItems';
import { DictApi } from '@/core/api/DictApi';

const toNode = ({ id, name, children }: DepartmentNode): TreeNode => ({
  code: id,
  value: name,
  items: children?.map(toNode),
  isExpand: true,
});

@injectable()
export class DepartmentStore {
  static moduleName = 'department';

  @observable.ref categoryList: TreeNode[] = [];
  @observable status: 'loading' | 'loaded' | 'failed' = 'loading';

  constructor(private readonly api: DictApi) {
    makeObservable(this);
  }

  async getDepartmentTree(): Promise<void> {
    this.show('loading');
    try {
      const { data } = await this.api.fetchDepartmentData();
      this.show('loaded', data?.rows?.map(toNode) ?? []);
    } catch (error) {
      this.show('failed');
      throw error;
    }
  }

  /**
   * Status and list change in one action, so observers never see `loaded` with the old list.
   * Without a `tree` the current list stays.
   */
  @action private show(status: DepartmentStore['status'], tree = this.categoryList): void {
    this.status = status;
    this.categoryList = tree;
  }
}
