/*
 * Renders the card of a picking bill with different flags and checks which of three texts appear.
 * A flag that is absent must keep its action, while a flag of 0 must hide it.
 */
import type { PickingBillRow } from '@client/contract/pickingBills';
import { PickingBillFlag, PickingBillType } from '@client/contract/warehouse';
import { withKitSession } from '@client/vek-component/testing/kitTestSession';
import { render, screen } from '@testing-library/react-native';
import { SendGoodsListCell } from './SendGoodsListCell';

withKitSession();

// Without flags both actions show, but the "Reserved" tag does not, as it needs the flag to be
// set.
test.each<[string, Partial<PickingBillRow>, string[]]>([
  ['without flags', {}, ['Print reserved goods', 'Merged picking lists']],
  ['that is reserved', { reserveFlag: 1, mergedFlag: 0 }, ['Reserved', 'Print reserved goods']],
  ['that was merged', { reserveFlag: 0, mergedFlag: 1 }, ['Merged picking lists']],
])('the tag and the actions of a picking bill %s', (_, flags, shown) => {
  const bill = { id: '1', billNo: 'P1', billType: PickingBillType.Other, flag: PickingBillFlag.Delivered };
  render(
    <SendGoodsListCell
      bill={{ ...bill, ...flags } as PickingBillRow}
      permission={{ printReserveGoodsPermission: true }}
      host={{ navigation: { navigate: jest.fn() } }}
      isChecked={false}
      onCheck={jest.fn()}
      onSend={jest.fn()}
      onPrintWaybill={jest.fn()}
      refresh={jest.fn()}
    />,
  );
  // The filter keeps this order, so the expected texts of a case must follow it too.
  const texts = ['Reserved', 'Print reserved goods', 'Merged picking lists'];
  expect(texts.filter((text) => screen.queryByText(text))).toEqual(shown);
});
