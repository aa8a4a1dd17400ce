import { flatDataToTree, type TreeItem } from '@/components/tree-check-list/treeItems';
import type { GoodsClass } from '@/core/database/entities/GoodsClass';

/** The parent of the top-level categories. */
export const TOP_LEVEL = '0';

export interface CategoryNode extends TreeItem<CategoryNode> {
  parentName: string;
  showorder: string;
}

/** A category whose parent is not among the rows is left out. */
export const categoryTreeOf = (rows: readonly GoodsClass[]): CategoryNode[] =>
  flatDataToTree<CategoryNode>(
    rows.map(({ id, name, parentid, parent, showorder, delflag }) => ({
      code: id,
      value: name,
      parentCode: parentid === TOP_LEVEL ? undefined : parentid,
      parentName: parent?.name ?? '',
      showorder: String(showorder ?? ''),
      flag: delflag,
    })),
  );
