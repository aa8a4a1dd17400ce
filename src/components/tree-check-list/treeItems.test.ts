/*
 * Checks how `treeItems` links a flat list, lists the visible rows and changes a selection, using
 * one small fixture for all tests.
 */
import {
  checkAll,
  flatDataToTree,
  getItemChecked,
  getListData,
  setItemChecked,
  type TreeNode,
} from './treeItems';

const node = (code: string, parentCode?: string | number, isExpand = false): TreeNode => ({
  code,
  value: `item ${code}`,
  parentCode,
  isExpand,
});

/**
 * Puts 111 before its parent, links 11 by a number, repeats 12, gives 9 a parent that does not
 * exist and 2 an empty one. The roots are 1, with 11 > 111 and 12 below it, and 2.
 */
const FLAT = [
  node('111', '11'),
  node('1'),
  node('11', 1, true),
  node('12', '1'),
  node('12', '1'),
  node('9', '8'),
  node('2', ''),
];
const tree = flatDataToTree(FLAT);
const root = tree[0]!;
const codesOf = (entries: { code: unknown }[]) => entries.map(({ code }) => code).join(' ');

test('a flat list becomes a tree without orphans or repeats, and is not changed', () => {
  expect(codesOf(checkAll(tree))).toBe('1 11 111 12 2');
  expect(FLAT.some(({ items }) => items)).toBe(false);
});

test('a collapsed item hides its expanded descendants', () => {
  expect(codesOf(getListData(tree).map(({ item }) => item))).toBe('1 2');
  expect(getListData<TreeNode>([{ ...root, isExpand: true }]).map(({ depth }) => depth)).toEqual([
    0, 1, 2, 1,
  ]);
});

test('unchecking a child keeps the parent entry but makes its box mixed', () => {
  const stateOf = (entries: { code: unknown }[]) =>
    getItemChecked(root, new Set(codesOf(entries).split(' ')));
  // The numeric 12 equals the tree's "12" as text, so it stays in front and is not added again.
  const all = setItemChecked([{ code: 12, value: 'item 12' }], root, true);
  // Takes 111 out together with 11.
  const some = setItemChecked(all, root.items![0]!, false);
  expect([codesOf(all), codesOf(some)]).toEqual(['12 1 11 111', '12 1']);
  expect([all, some, []].map(stateOf)).toEqual([true, 'mixed', false]);
});
