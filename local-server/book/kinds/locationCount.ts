import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { locationIn, stockChange } from '../effects';

/** Its lines hold the difference between the counted and the booked quantity at their location. */
export const locationCountKind: BillKind = {
  type: ServerBillType.locationCount,
  name: ['库位盘点单', 'Location count'],
  amounts: 'purprice',
  prefix: 'KP',
  effects: (bill) => ({
    stock: bill.lines
      .filter(({ num }) => Number(num) !== 0)
      .map((line) => ({
        shopId: bill.stockShopId,
        locationId: locationIn('wmsLocatId', bill, line),
        ...stockChange(line, line.num),
      })),
  }),
};
