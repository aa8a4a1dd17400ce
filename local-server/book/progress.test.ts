/*
 * Posts a source bill and a bill that follows one of its lines in a bare `Book`, without an
 * account set, and compares the progress worked out for that line. It covers how quantities of
 * either sign count as delivered, open or reserved, and what the link allows when either bill is
 * voided or edited.
 */
import { BillState } from '@client/contract/bills';
import type { BillKind } from './Bill';
import { Book } from './Book';
import { customerReturnNoticeKind } from './kinds/customerReturnNotice';
import { providerReturnNoticeKind } from './kinds/providerReturnNotice';
import { purchaseKind } from './kinds/purchase';
import { requisitionKind } from './kinds/requisition';
import { saleKind } from './kinds/sale';
import { saleOrderKind } from './kinds/saleOrder';
import { setAsideKind } from './kinds/setAside';
import { transferOutKind } from './kinds/transferOut';
import { pricedLine } from './lines';
import { followingLine, trackedLines } from './progress';

const by = { operatorId: '101' };
const sku = { styleId: '10001', colorId: '1', sizeId: '1' };

function bookWith(kind: BillKind, num: string, more = {}) {
  const book = new Book();
  const lines = [pricedLine(sku, { num, price: '10', cost: '6' })];
  const source = book.post(kind, { shopId: '1', lines, ...more }, by);
  const follow = (follower: BillKind, moved: string) =>
    book.post(
      follower,
      { shopId: '1', sourceId: source.id, lines: [followingLine(source, source.lines[0]!, moved)] },
      by,
    );
  // Reads the bill and sums the entries anew on every call, so it shows what was posted or voided
  // since.
  const progress = () => {
    const { delivered, open, reserved } = trackedLines(book)(book.get(source.id))[0]!;
    return [delivered, open, reserved];
  };
  return { book, source, follow, progress };
}

// `moved` has the follower's own sign, while the expected delivered, open and reserved figures
// have the sign of the source line. A notice of 10 followed by -4 gives 4 delivered and 6 open.
// Moving 7 of 5 leaves 0 open, not -2.
test.each<[string, BillKind, string, BillKind, string, string[]]>([
  ['a customer return notice', customerReturnNoticeKind, '10', saleKind, '-4', ['4', '6', '0']],
  ['a return notice to a provider', providerReturnNoticeKind, '10', purchaseKind, '-4', ['4', '6', '0']],
  ['a return on a sale order', saleOrderKind, '-3', saleKind, '-3', ['-3', '0', '0']],
  ['a stock request', requisitionKind, '5', transferOutKind, '7', ['7', '0', '0']],
])('%s is open until later bills move its goods', (_, kind, num, follower, moved, expected) => {
  const { book, source, follow, progress } = bookWith(kind, num);
  const { id } = follow(follower, moved);
  expect(progress()).toEqual(expected);
  expect(() => book.disable(source.id)).toThrow('Void it first');
  book.disable(id);
  expect(progress()).toEqual(['0', num, '0']);
});

test('goods that are set aside stay open, cannot be dropped from their bill and are released with it', () => {
  const { book, source, follow, progress } = bookWith(saleKind, '5', { deliversLater: true });
  const setAside = follow(setAsideKind, '3');
  // Setting aside delivers nothing: all 5 stay open, and 3 of them are reserved.
  expect(progress()).toEqual(['0', '5', '3']);
  // The spread keeps the line's id, so the edit lowers the same line, here to 2, below the 3 set
  // aside.
  const withNum = (num: string) => ({ lines: [{ ...source.lines[0]!, num }] });
  expect(() => book.edit(source.id, withNum('2'), by)).toThrow('reserved or credited');
  // Unlike the followers above, a set-aside doesn't block voiding its source but is voided along
  // with it.
  book.disable(source.id);
  expect(book.get(setAside.id).state).toBe(BillState.disabled);
});
