/*
 * Pins down how form items become fields of a received line and how such a line becomes a goods
 * record again. The first test goes both ways, because the form and the service spell some price
 * keys differently. The second fixes which hidden items may still reach the line.
 */
import { type GoodsFormItem, GoodsFormItemType } from '@/pages/goods-flow/form/items/goodsFormItem';
import { unitsOfRecord } from '@/pages/goods-flow/form/items/units';
import type { ScanSpu } from '../ScanSpu';
import { fieldsOfItems, recordOfSpu } from './receivedGoods';

test('units and prices by colour and size go to the service under its names, and back to the form', () => {
  const units = [
    { key: 'unit', unitId: '1', unitName: 'pc', num: '1' },
    { key: 'unit1', unitId: '2', unitName: 'box', num: '12' },
  ];
  // The form writes `stdPrice1`, the service `stdprice1`. The names must be changed on the way out
  // and changed back on the way in.
  const skuPrices = [{ colorId: '1', sizeId: '2', purPrice: '5', stdPrice1: '7' }];
  const fields = fieldsOfItems([
    { key: 'multiUnit', paramValue: units },
    { key: 'skuPriceDTOList', paramValue: skuPrices },
  ] as unknown as GoodsFormItem[]);
  expect(fields).toMatchObject({ multiUnit: units, skuPriceDTOList: [{ purPrice: '5', stdprice1: '7' }] });

  // The base unit and the purchase price are added as the line itself holds them, and no stored
  // goods are merged in.
  const record = recordOfSpu(
    { ...fields, unit: '1', show_unit: 'pc', purprice: '5' } as unknown as ScanSpu,
    {},
  );
  expect(unitsOfRecord(record)).toEqual(units);
  expect(record.skuPriceDTOList).toMatchObject(skuPrices);
});

test('of the hidden fields, only the base unit and the extra prices go back, and the prices by size are cleared', () => {
  const { choose } = GoodsFormItemType;
  // Hidden purchase and retail prices must not come back, while the empty extra price returns as
  // "0" inside `extPrices`.
  const hidden = [
    { key: 'purprice', paramValue: '5' },
    { key: 'stdprice1', paramValue: '148' },
    { key: 'stdprice12', paramValue: '' },
    { key: 'unit', type: choose, value: 'pc', paramValue: '1' },
    { key: 'multiUnit', type: choose, value: 'pc', paramValue: [] },
    { key: 'skuPriceDTOList', paramValue: [{ colorId: '1', sizeId: '2', stdPrice1: '148' }] },
    // The line keeps those that it has.
    { key: 'classId', type: choose, value: 'Coats', paramValue: '7' },
    { key: 'colorsizeBarCode', paramValue: [{ key: '1_2', code: '690' }] },
  ].map((item) => ({ ...item, hidden: true }));
  const shown = { key: 'styleName', paramValue: 'Coat' };
  // The strict comparison matters: `skuPriceDTOList` has to be present as `undefined`, so that
  // spreading the fields over a line clears its old prices. A looser check would also accept a
  // missing key.
  expect(fieldsOfItems([shown, ...hidden] as unknown as GoodsFormItem[])).toStrictEqual({
    styleName: 'Coat',
    unit: '1',
    show_unit: 'pc',
    extPrices: '[{"stdprice12":"0"}]',
    skuPriceDTOList: undefined,
  });
});
