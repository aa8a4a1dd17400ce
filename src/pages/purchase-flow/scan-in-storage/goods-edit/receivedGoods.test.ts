import type { GoodsFormItem } from '@/pages/goods-flow/form/items/goodsFormItem';
import { unitsOfRecord } from '@/pages/goods-flow/form/items/units';
import type { ScanSpu } from '../ScanSpu';
import { fieldsOfItems, recordOfSpu } from './receivedGoods';

test('units and prices by colour and size go to the service under its names, and back to the form', () => {
  const units = [
    { key: 'unit', unitId: '1', unitName: 'pc', num: '1' },
    { key: 'unit1', unitId: '2', unitName: 'box', num: '12' },
  ];
  const skuPrices = [{ colorId: '1', sizeId: '2', purPrice: '5', stdPrice1: '7' }];
  const fields = fieldsOfItems([
    { key: 'multiUnit', paramValue: units },
    { key: 'skuPriceDTOList', paramValue: skuPrices },
  ] as unknown as GoodsFormItem[]);
  expect(fields).toMatchObject({ multiUnit: units, skuPriceDTOList: [{ purPrice: '5', stdprice1: '7' }] });

  const record = recordOfSpu(
    { ...fields, unit: '1', show_unit: 'pc', purprice: '5' } as unknown as ScanSpu,
    {},
  );
  expect(unitsOfRecord(record)).toEqual(units);
  expect(record.skuPriceDTOList).toMatchObject(skuPrices);
});
