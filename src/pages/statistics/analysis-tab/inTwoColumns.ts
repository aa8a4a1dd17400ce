import type { GroupSection } from '@/pages/home/function-groups/GroupTable';

/** A section's lines: its entries two by two, and its title. */
const heightOf = ({ data }: GroupSection) => Math.ceil(data.length / 2) + 1;

/** Puts each section in the shorter column. */
export function inTwoColumns(sections: readonly GroupSection[]) {
  const columns = { leftList: [] as GroupSection[], rightList: [] as GroupSection[] };
  const ordered = [...sections];
  const [, second, third] = sections;
  if (second?.key === 'saleSummary' && third?.key === 'purchaseSummary') ordered.splice(1, 2, third, second);
  let [left, right] = [0, 0];
  for (const section of ordered) {
    if (left <= right) {
      columns.leftList.push(section);
      left += heightOf(section);
    } else {
      columns.rightList.push(section);
      right += heightOf(section);
    }
  }
  return columns;
}
