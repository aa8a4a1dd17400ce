import type { DepartmentNode } from '@client/contract/departments';
import type { CategoryNode } from '@client/contract/goodsBaseData';
import type { AccountSet } from '../core/AccountSet';
import type { Wording } from '../core/wording';

/** A branch lists the parent, then its children. Parents get the ids 100, 200, …, and their children the ids that follow. */
const twoLevels = (set: AccountSet, branches: Wording[]): CategoryNode[] =>
  branches.map((branch, index) => {
    const [name = '', ...children] = set.sayEach(branch);
    const id = (index + 1) * 100;
    return {
      id: String(id),
      name,
      parentid: '0',
      children: children.map((child, place) => ({
        id: String(id + place + 1),
        name: child,
        parentid: String(id),
      })),
    };
  });

export const areaTree = (set: AccountSet) =>
  twoLevels(set, [
    ['浙江,杭州,宁波,义乌', 'North,Leeds,York,Durham'],
    ['广东,广州,深圳', 'South West,Bristol,Bath'],
    ['湖北,武汉', 'Midlands,Derby'],
    ['四川,成都', 'Wales,Cardiff'],
    ['河南,郑州', 'Scotland,Glasgow'],
  ]);

export const departmentTree = (set: AccountSet): DepartmentNode[] =>
  twoLevels(set, [
    ['销售部,批发组,零售组', 'Sales,Wholesale team,Retail team'],
    ['仓储部,收货组,发货组', 'Warehouse,Receiving team,Dispatch team'],
  ]);

/** The department and the sub-department of a shop or a warehouse. */
export function departmentsOfShop(set: AccountSet, shop: { id: string; isWarehouse: string }) {
  const department = departmentTree(set)[shop.isWarehouse === '1' ? 1 : 0]!;
  const subDepartment = department.children![shop.id === '1' ? 0 : 1]!;
  return [department, subDepartment].map(({ id, name }) => ({ id: String(id), name }));
}

/** The categories that every company may copy. */
export const standardClassTree = (set: AccountSet) =>
  twoLevels(set, [
    ['女装,连衣裙,马甲,西装', 'Women,Dresses,Waistcoats,Suits'],
    ['内衣,文胸,家居服,袜子', 'Underwear,Bras,Loungewear,Socks'],
    ['配饰,帽子,围巾,腰带', 'Accessories,Hats,Scarves,Belts'],
  ]);
