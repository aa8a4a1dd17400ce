import { testLine } from './lines/testLines';
import { pruneSelvo, withSelvoFlag } from './selvoUtils';

const selvo = { srcBillno: 'XS1', srcComp: 'Mill', styleIds: ['1', '2'] };
const line = (style: number) => testLine({ sku: `${style}_1_1` });

test.each([
  [[1, 2, 3], selvo],
  [[3, 2, 2], { ...selvo, styleIds: ['2'] }],
  [[3], undefined],
])('of the lines of styles %j a partner bill keeps %j', (styles, kept) => {
  expect(pruneSelvo(selvo, styles.map(line))).toEqual(kept);
  const body = withSelvoFlag({ remark: 'a' }, selvo, styles.map(line));
  expect(body).toEqual({ remark: 'a', ...(kept && { selvoFlag: '1', srcBillno: 'XS1', srcComp: 'Mill' }) });
});
