/*
 * Checks how the user's stored field choice decides which items show, and how a layout text sorts
 * items into numbered groups. Both tables describe an item by a short name that `itemOf` turns
 * into a form item, so each row reads as plain text. The arranged sections are flattened into one
 * text again for the comparison.
 */
import { formItemOf } from '@/components/form-edit/formItem';
import type { GoodsFormItem } from './goodsFormItem';
import { arrangeItems, calculateConfig, keysIn } from './itemLayout';

/** "classid/class" is an item with a `propShowKey`. */
function itemOf(name: string): GoodsFormItem {
  const [key, propShowKey] = name.split('/');
  // The group "10" is the fallback for a key that the layout does not place, as
  // `customizeProps.fit` shows below.
  return formItemOf<GoodsFormItem>({
    key,
    propShowKey,
    groupName: '10',
    ...(key === 'purinjson' && { relatePosKey: 'code' }),
  });
}

test.each([
  // item, shown keys, all keys, whether it shows
  ['fabric', '', '', false],
  ['classid/class', '1', '', true],
  ['classid/class', 'brand', '', false],
  ['tagprice', 'brand', '', true],
  ['tagprice', 'code', 'code,tagprice', false],
  ['tagprice', 'barcode', 'barcode,tagprice', false],
  ['tagprice', 'code', 'code', true],
  ['barcode', 'code,barcode', 'code,barcode,barcodeNew', false],
  ['stdprice11', 'code,stdprice10', 'code,stdprice10', true],
  ['stdprice11', 'code', 'code,stdprice10', false],
  ['stdprice11', 'code', 'code', true],
  ['stdprice11', 'brand', '', false],
])('%s with "%s" of "%s" shows: %p', (name, goodsPropsTds, allPropsTds, shouldShow) => {
  const config = { goodsPropsTds, allPropsTds, goodsPropsRequires: '' };
  expect(calculateConfig(itemOf(name), config).shouldShow).toBe(shouldShow);
});

// In the third row, `stdprice4` lands after `stdprice3`, its nearest lower price, while
// `stdprice1` has no lower one and goes before `stdprice2`, the lowest. An empty layout keeps the
// given order within a group.
test.each([
  ['', 'rem name code customizeProps.fit fileid', '0:fileid 1:name,code 8:rem 10:customizeProps.fit'],
  [
    'group,fileid,group,code,name,group,isprocess',
    'rem tagprice name code isprocess',
    '2:code,name,tagprice 3:isprocess,rem',
  ],
  [
    'group,stdprice3,name,stdprice2',
    'stdprice1 stdprice2 stdprice3 stdprice4 name',
    '1:stdprice3,stdprice4,name,stdprice1,stdprice2',
  ],
  ['group,stdprice10,name', 'name stdprice12 stdprice10', '1:stdprice12,stdprice10,name'],
  ['group,class,code,name', 'name purinjson code classid/class', '1:classid,code,purinjson,name'],
])('the layout "%s" arranges %s', (layout, names, expected) => {
  const sections = arrangeItems(names.split(' ').map(itemOf), keysIn(layout));
  expect(sections.map(({ groupName, data }) => `${groupName}:${data.map(({ key }) => key)}`).join(' ')).toBe(
    expected,
  );
});
