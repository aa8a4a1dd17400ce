/*
 * Checks the two steps that turn address text into known regions: parseAddr cuts the text, and
 * normalizeRegion finds the names in a region tree.
 */
import type { Region } from '@client/contract/logistics';
import { normalizeRegion } from './normalizeRegion';
import { parseAddr } from './parseAddr';

test.each([
  ['浙江省杭州市西湖区文三路1号 13812345678', '浙江省|杭州市|西湖区|文三路1号|13812345678'],
  ['北京市朝阳区建国路88号', '|北京市|朝阳区|建国路88号|'],
  ['广西壮族自治区南宁市青秀区民族大道1号', '广西壮族自治区|南宁市|青秀区|民族大道1号|'],
  ['张三 上海市浦东新区世纪大道100号', '|张三 上海市|浦东新区|世纪大道100号|'],
  ['文三路1号', undefined],
])('%s is split', (text, expected) => {
  const { province, city, area, detail, phone } = parseAddr(text) ?? {};
  // Without a city the result is undefined, not a joined string of empty parts.
  expect(city && [province, city, area, detail, phone].join('|')).toBe(expected);
});

const leaf = (label: string): Region => ({ label });
const tree: Region[] = [
  {
    label: '广西壮族自治区',
    children: [
      { label: '南宁市', children: [leaf('青秀区'), leaf('新区'), leaf('新县')] },
      { label: '市', children: [] },
    ],
  },
];

// A short name takes the full label, and 广西省 is found despite its other ending. 新 fits both 新区 and
// 新县, so it stays unmatched. Once a level fails, those below it fail too: 青秀 is not found under
// 柳州.
test.each([
  ['广西', '南宁', '青秀', '广西壮族自治区/南宁市/青秀区', 'yes yes yes'],
  ['广西省', '南宁市', '新', '广西壮族自治区/南宁市/新', 'yes yes no'],
  ['广西', '柳州', '青秀', '广西壮族自治区/柳州/青秀', 'yes no no'],
  ['市', '南宁', '青秀', '市/南宁/青秀', 'no no no'],
])('%s %s %s is matched to the region tree', (province, city, area, names, matches) => {
  const { matched, ...region } = normalizeRegion(tree, { province, city, area });
  expect([region.province, region.city, region.area].join('/')).toBe(names);
  const flags = [matched.province, matched.city, matched.area];
  expect(flags.map((flag) => (flag ? 'yes' : 'no')).join(' ')).toBe(matches);
});
