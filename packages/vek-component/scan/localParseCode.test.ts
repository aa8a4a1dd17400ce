import { localParseCode } from './localParseCode';

const host = 'https://host.example/p';

test.each([
  [`${host}?pId=7&bId=5`, 'packageCode', { billId: '5' }],
  [`${host}#/goods?bId=5`, 'packageCode', { billId: '5' }],
  [`${host}?subId=9`, 'packageCode', {}],
  [`${host}?pId=7`, 'packageCode_pickingOrder', { pickingOrderId: '7' }],
  [`${host}?mId=3`, 'packageCode_merge', { mId: '3' }],
  [`${host}?sn=100`, 'storageInCode', {}],
  [`CWN:${host}?sn=1`, 'storageInCode', {}],
  ['http://host.example/p?bId=5', 'notRuleCode', {}],
  ['4567V1', 'billCode', { billId: '45', billType: '6' }],
  ['123V12', 'notRuleCode', {}],
  ['123v1', 'notRuleCode', {}],
  ['?billid=88billid=99', 'billCode', { billId: '88' }],
  ['CWM:12,345', 'locationCode', { invId: '12', locId: '345' }],
  ['CWM:', 'locationCode', { invId: '' }],
  ['CWN:A-01,x', 'locationCodeByName', { locName: 'A-01' }],
  ['HW0012', 'locationCodeHW', {}],
  ['JHD:556', 'pickingOrder', { pickingOrderId: '556' }],
  [' JHD:556', 'notRuleCode', {}],
])('%s is a %s', (code, type, ids) => {
  expect(localParseCode({ code })).toEqual({ type, info: { code, ...ids } });
});

test.each([[`${host}?id=5`], ['12V1'], [undefined]])('%s has no result', (code) => {
  expect(localParseCode({ code })).toBeUndefined();
});
