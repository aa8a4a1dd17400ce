/*
 * Picks the sales lines of a shop and period from the account set's book and joins each with its
 * style, as the basis for commission figures.
 */
import type { CommissionScope } from '@client/contract/commission';
import { bookOf } from '../../book/bookOf';
import { isInScope } from '../../book/ledger';
import { isGoods, salesLines, type TradeLine } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { type Style, styles } from '../../seed/goods';

export type Sale = TradeLine & { style?: Style };

/** The sales lines in the scope. Charges earn no commission, but count as received money. */
export const salesOf = (
  set: AccountSet,
  { shopid, prodate1, prodate2 }: Partial<Omit<CommissionScope, 'ruleType'>>,
): Sale[] =>
  salesLines(bookOf(set))
    .filter(isInScope({ shopid: String(shopid ?? ''), prodate1, prodate2 }))
    .map((line) => {
      // For goods this is `false`, which `Object.assign` ignores. Copying into a new object keeps
      // the zeros out of the book's own lines.
      const amounts = !isGoods(line) && { total: '0', profit: '0' };
      return Object.assign({}, line, amounts, { style: set.table(styles).find(line.styleId) });
    });
