import type { DepartmentNode } from '@client/contract/departments';
import type { CategoryNode } from '@client/contract/goodsBaseData';

/** Parents get the ids 100, 200, …, and their children the ids that follow. */
const twoLevels = (tree: Record<string, string>): CategoryNode[] =>
  Object.entries(tree).map(([name, children], index) => {
    const id = (index + 1) * 100;
    return {
      id: String(id),
      name,
      parentid: '0',
      children: children
        .split(',')
        .map((child, place) => ({ id: String(id + place + 1), name: child, parentid: String(id) })),
    };
  });

export const areaTree = twoLevels({
  浙江: '杭州,宁波,义乌',
  广东: '广州,深圳',
  湖北: '武汉',
  四川: '成都',
  河南: '郑州',
});

export const departmentTree: DepartmentNode[] = twoLevels({
  销售部: '批发组,零售组',
  仓储部: '收货组,发货组',
});
