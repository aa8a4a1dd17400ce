import { testLine } from '../lines/testLines';
import { checkedLines, receivedLines } from './sentLines';

const FIELDS = { counted: 'recvnum', planned: 'num' } as const;

/** "1/2 ab c": of two pieces with the codes a and b, one was counted, with the code c. All lines are of one SKU. */
const linesOf = (text: string) =>
  text.split(', ').map((part) => {
    const [count = '', codes = '', counted = ''] = part.split(' ');
    const [recvnum, num] = count.split('/').map(Number);
    return testLine({ num, recvnum, uniCodes: [...codes], countedCodes: [...counted].join() });
  });

test.each([
  ['a surplus', '3/2 ab', 'ab', 'ab'],
  ['a return', '-2/-2 ab', 'ab', 'ab'],
  ['a piece that was counted onto another line', '1/1 a b, 1/1 b', 'b a', 'a b'],
  ['the same, with pieces missing', '1/1 a b, 1/2 bc', 'b ', 'a bc'],
  ['a line without codes', '1/2 _ c', 'c', 'c'],
])('%s: %s is sent with %j if it is received, and with %j if it is checked', (_, text, received, checked) => {
  const lines = linesOf(text.replace('_', ''));
  const sent = [receivedLines, checkedLines].map((toSent) =>
    toSent(lines, FIELDS)
      .map(({ uniCodes = '' }) => String(uniCodes).replaceAll(',', ''))
      .join(' '),
  );
  expect(sent).toEqual([received, checked]);
});
