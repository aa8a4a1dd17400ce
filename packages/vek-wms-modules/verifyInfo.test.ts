/*
 * Checks `getVerifyInfoRows` from both sides: the table changes one condition at a time around a
 * checked bill, and the last test covers a date that counts as none.
 */
import { GlobalData } from '@client/vek-component/provider/GlobalData';
import { getVerifyInfoRows } from './verifyInfo';

const checked = { verifyFlag: '1', invdisoptime: '2026-03-01 10:20:30', invdisopStaffName: 'Anna' };
const shown = { verifyTime: '26-03-01 10:20', verifyStaff: 'Anna' };

test.each([
  ['after the delivery', {}, {}, shown],
  ['before the delivery', { verifyStep: 'verifyBeforeStock' }, {}, undefined],
  ['without the check', { hasSendScanVerifyEnabled: false }, {}, undefined],
  ['not checked yet', {}, { verifyFlag: 0 }, undefined],
  ['without a name', {}, { invdisopStaffName: undefined }, { ...shown, verifyStaff: '' }],
  ['without a time', {}, { invdisoptime: '' }, { ...shown, verifyTime: '' }],
])('who checked a sent bill, %s', (_, settings, changes, expected) => {
  // An empty object in a row keeps these settings or the checked bill, so each row differs from
  // the shown case in one value.
  const usual = { verifyStep: 'verifyAfterStock', hasSendScanVerifyEnabled: true };
  expect(getVerifyInfoRows({ ...usual, ...settings, item: { ...checked, ...changes } })).toEqual(expected);
});

test('a time before 2000 is logged and not shown', () => {
  const kwlog = jest.fn();
  GlobalData.provider = { kwlog };
  const item = { ...checked, invdisoptime: '1999-12-31 10:00:00' };
  const rows = getVerifyInfoRows({ verifyStep: 'verifyAfterStock', hasSendScanVerifyEnabled: true, item });
  // The log call proves that the date was refused, since a missing time returns '' without
  // logging.
  expect([rows?.verifyTime, kwlog.mock.calls.length]).toEqual(['', 1]);
});
