/*
 * Tables of codes and bills for the two pure decisions: where a scan leads, and whether a sent
 * bill may be checked. The codes pass through the real `localParseCode`, so a change of its rules
 * shows up here too.
 */
import { PickingBillFlag } from '@client/contract/warehouse';
import { localParseCode } from '@client/vek-component/scan/localParseCode';
import { checkVerifiable, decideHasSendScan } from './hasSendScan';

/**
 * The base of the rows below, which change one or two fields at a time. With the flag `Picked` the
 * bill is refused, `mergedFlag` 1 admits it again, and an outgoing id of "0" is refused even for a
 * merged and delivered bill.
 */
const sent = { flag: PickingBillFlag.Delivered, finalOutBillId: '8', mergedFlag: 0 } as const;
const verify = (outBillId: string) => ({ action: 'verifyOutBill', outBillId });

test.each([
  ['https://host/p?bId=5', undefined, verify('5')],
  ['4567V1', undefined, verify('45')],
  ['https://host/p?mId=3', undefined, { action: 'pickMerge', mId: '3' }],
  ['JHD:7', undefined, { action: 'notFound' }],
  ['JHD:7', sent, verify('8')],
  ['JHD:7', { ...sent, flag: PickingBillFlag.Picked }, { action: 'notFound' }],
  ['JHD:7', { ...sent, flag: PickingBillFlag.Picked, mergedFlag: 1 }, verify('8')],
  ['JHD:7', { ...sent, mergedFlag: 1, finalOutBillId: '0' }, { action: 'notFound' }],
  ['CWM:1,2', undefined, { action: 'legacy' }],
] as const)('%s with the picking bill %o leads to %o', (code, pickingBill, expected) => {
  const parsed = localParseCode({ code });
  expect(decideHasSendScan({ enabled: true, parsed, pickingBill })).toEqual(expected);
  // With checking by scan off, each row must give the legacy way, whatever the code or the bill
  // says.
  expect(decideHasSendScan({ enabled: false, parsed, pickingBill })).toEqual({ action: 'legacy' });
});

const detail = { invalidFlag: 0, verifyFlag: 0 };
/**
 * Passes all checks; the rows below spoil it. The first one spoils the step and the permission
 * together, which pins the order: the message about the step wins.
 */
const after = { verifyStep: 'verifyAfterStock', hasPermission: true, detail };

test.each([
  ['hasSendScanVerifyBeforeStock', { ...after, verifyStep: 'verifyBeforeStock', hasPermission: false }],
  ['hasSendScanNoVerifyPermission', { ...after, hasPermission: false }],
  ['hasSendScanBillNotFound', { ...after, detail: undefined }],
  ['hasSendScanBillInvalid', { ...after, detail: { ...detail, invalidFlag: 1 } }],
])('refuses a check with the message %s', (msgKey, bill) => {
  expect(checkVerifiable(bill)).toEqual({ ok: false, msgKey });
});

test('a checked bill opens read-only', () => {
  expect(checkVerifiable(after)).toEqual({ ok: true, readOnly: false });
  expect(checkVerifiable({ ...after, detail: { ...detail, verifyFlag: 1 } })).toEqual({
    ok: true,
    readOnly: true,
  });
});
