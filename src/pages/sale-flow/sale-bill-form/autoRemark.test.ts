import { isAutoRemark, withReturnSummary } from './autoRemark';

const returns = { totalPositiveNum: 4, totalNegativeNum: -2, totalNegativeAmount: -30.5 };
const none = { ...returns, totalNegativeNum: 0, totalNegativeAmount: 0 };

test.each([
  ['', returns, '(4;-2/-30.5)'],
  ['(1.5;-1/-9.9)', returns, '(4;-2/-30.5)'],
  ['urgent (1;-1/-9) today', returns, 'urgent (4;-2/-30.5) today'],
  ['(1;-1/-9)', none, ''],
])('rewrites the remark "%s"', (remark, sums, expected) => {
  expect(isAutoRemark(remark)).toBe(true);
  expect(withReturnSummary(remark, sums)).toBe(expected);
});

test.each(['urgent', 'call (555-1234)', 'a;b/c-d'])('leaves the remark "%s" alone', (remark) => {
  expect(isAutoRemark(remark)).toBe(false);
});
