/*
 * Holds the category tree for the area page in the shape the tree view draws. Loads may overlap,
 * and only the newest one may write `list`.
 */
import { injectable } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { CategoryNode } from '@client/contract/goodsBaseData';
import { makeObservable, observable, runInAction } from 'mobx';
import type { TreeNode } from '@/components/tree-check-list/treeItems';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';

const toNode = ({ id, name, children }: CategoryNode): TreeNode => ({
  code: id,
  value: name,
  items: children?.map(toNode),
});

@injectable()
export class CategoryAreaStore {
  static moduleName = 'categoryArea';

  /** Undefined until the first load has ended. */
  @observable.ref list?: TreeNode[];
  private readonly loads = new LatestRequest();

  constructor(private readonly api: GoodsBaseDataApi) {
    makeObservable(this);
  }

  /** After a failure the old tree stays. */
  async getCategoryTree(): Promise<void> {
    const isNewest = this.loads.start();
    // A failure becomes undefined, and the fallback below then gives an empty tree if there was
    // none before, which still counts as loaded.
    const response = await this.api.fetchGoodsCategoryTreeList().catch(() => undefined);
    // An older answer that arrives late must not overwrite a newer tree.
    if (!isNewest()) return;
    runInAction(() => {
      this.list = response?.dataList?.map(toNode) ?? this.list ?? [];
    });
  }
}
