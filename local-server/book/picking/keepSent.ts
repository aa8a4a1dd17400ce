import { magnitude, minus } from '../../core/numbers';
import type { Bill, BillLine } from '../Bill';
import type { Book } from '../Book';
import type { Author } from '../journal';
import { type PickedLine, withPicked } from './pickGoods';

/** The line with only some of its picked pieces, of which `uniCodes` names all that may be left. */
export function withFewerPicked(line: BillLine, { num, uniCodes }: Required<Omit<PickedLine, 'lineId'>>) {
  const { check: _check, ...extra } = line.extra;
  const codes = Number(num) ? line.uniCodes.filter((code) => uniCodes.includes(code)) : [];
  return withPicked({ ...line, extra }, { num, uniCodes: codes });
}

/**
 * Leaves on the picking bills of a disabled bill only what it had sent in the end. What edits had taken off it has been
 * free since then, and may have been sold or picked again.
 */
export function keepSent(book: Book, { lines, removedPicked = [] }: Bill, author: Author): void {
  const kept = new Map<string, { num: string; uniCodes: string[] }>();
  const billIds = new Set<string>();
  for (const { num, uniCodes, picked = [] } of [...lines, ...removedPicked]) {
    let rest = magnitude(num);
    for (const { billId, lineId, num: pickedNum } of picked) {
      const sent = Number(pickedNum) < Number(rest) ? pickedNum : rest;
      rest = minus(rest, sent);
      if (sent === pickedNum) continue;
      kept.set(lineId, { num: sent, uniCodes });
      billIds.add(billId);
    }
  }
  for (const id of billIds) {
    const edited = book.get(id).lines.map((line) => {
      const left = kept.get(line.id);
      return left ? withFewerPicked(line, left) : line;
    });
    book.edit(id, { lines: edited }, author);
  }
}
