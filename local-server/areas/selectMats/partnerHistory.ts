/*
 * Answers what a partner has bought before: how much of some goods can still be returned, whether
 * goods are a repeat sale, and the past bills with their totals. The three answers start from
 * `partnerLines`, which gives the oldest line first, and they rely on that order. Returns are
 * lines with a negative quantity, so plain sums are net and `isTaken` separates the two kinds.
 */
import { type HistoryBill, type HistoryLine, type SkuIds, selectMatOps } from '@client/contract/selectMats';
import { skuKey } from '../../book/Bill';
import type { PostedLine } from '../../book/Book';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { negated } from '../../core/numbers';
import { listOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { colorEntries, sizeEntries } from '../../seed/dictionaries';
import { isTaken, partnerLines } from './partnerLines';

/**
 * Has to produce the same text as `skuKey`, because `secondSale` looks up keys of one kind in a
 * set of the other.
 */
const keyOf = ({ styleid, colorid, sizeid }: SkuIds) => `${styleid}_${colorid}_${sizeid}`;

/**
 * The head of the bill is taken from the first line, so the list must not be empty and its lines
 * must belong to one bill.
 */
function historyBill(set: AccountSet, lines: [PostedLine, ...PostedLine[]]): HistoryBill {
  const [{ bill, prodate, time, type }] = lines;
  const details = lines.map(({ colorId, sizeId, num, realprice, total }): HistoryLine => {
    const names = {
      mat_color: nameOf(set, colorEntries, colorId),
      mat_size: nameOf(set, sizeEntries, sizeId),
    };
    return { ...names, num, realprice, total };
  });
  // `time` starts with a date as long as `prodate`, so a ten-character date is cut off together
  // with the separator after it, and the time of day remains. Each detail is sent as its own JSON
  // text.
  return {
    id: bill.id,
    billno: bill.billno,
    prodate: `${prodate} ${time.slice(prodate.length + 1)}`,
    billType: type,
    details: details.map((line) => JSON.stringify(line)),
  };
}

export const partnerHistoryAnswers = [
  // What was returned already cannot be returned again, so `totalBuyNum` is net. Every shop counts.
  // An entry may list several colours and sizes, as the quick order's do; its figures then cover all of them.
  answer(selectMatOps.returnCheck, ({ jsonparam: { dwid, skus } }, { set }) => {
    const byStyle = sumGroups(partnerLines(set, { dwid }), { by: ({ styleId }) => styleId, sum: [] });
    // Goods that are asked for twice are answered once.
    const asked = new Map(skus.map((sku) => [keyOf(sku), sku]));
    const dataList = [...asked.values()].flatMap((sku) => {
      const [styleid, colorid, sizeid] = [String(sku.styleid), String(sku.colorid), String(sku.sizeid)];
      // An entry with colours '1,2' and size '3' covers the SKUs 1_3 and 2_3.
      const lines = (byStyle.get(styleid)?.rows ?? []).filter(
        ({ colorId, sizeId }) => colorid.split(',').includes(colorId) && sizeid.split(',').includes(sizeId),
      );
      // The oldest purchase, thanks to the order of the lines. Goods that the partner never took
      // get no entry at all.
      const first = lines.find(isTaken);
      if (!first) return [];
      // The sum includes returns: 10 bought and 3 returned give 7.
      return {
        styleid,
        colorid,
        sizeid,
        totalBuyNum: sumRows(lines, 'num'),
        firstBuyDate: first.prodate,
      };
    });
    return { dataList };
  }),

  answer(selectMatOps.secondSale, ({ jsonparam: { dwid, pk, details } }, { set }) => {
    // While an existing bill is edited, neither that bill nor later ones may count as an earlier
    // purchase. Bill ids rise, so the comparison is by number. A new bill has no `pk`, and all
    // bills count.
    const isEarlier = ({ billId }: PostedLine) => !pk || Number(billId) < Number(pk);
    const lines = partnerLines(set, { dwid }).filter((line) => isTaken(line) && isEarlier(line));
    const bought = new Set(lines.map(skuKey));
    const dataList = details.map(({ styleid, colorid, sizeid }) => {
      const ids = { styleid, colorid, sizeid };
      return { ...ids, val: bought.has(keyOf(ids)) ? '1' : '0' };
    });
    return { dataList };
  }),

  answer(selectMatOps.buyHistory, ({ jsonparam: { styleid, dwid, billType }, ...paging }, { set }) => {
    // A `dwid` of '0' becomes undefined and so selects the lines of all partners.
    const lines = partnerLines(set, { dwid: Number(dwid) || undefined, styleid, type: billType });
    // The groups follow the lines, oldest first, and are reversed to show the newest bill on top.
    const bills = [...sumGroups(lines, { by: ({ billId }) => billId, sum: [] }).values()].reverse();
    const isReturned = (line: PostedLine) => !isTaken(line);
    // The totals cover all the bills found, not just the page shown. Lines of 10 and -3 give 10
    // taken, 3 returned and a net 7.
    return {
      ...listOf(
        bills.map(({ rows }) => historyBill(set, rows)),
        paging,
      ),
      sumrow: {
        actualNum: sumRows(lines, 'num', isTaken),
        actualSum: sumRows(lines, 'total', isTaken),
        backNum: negated(sumRows(lines, 'num', isReturned)),
        backSum: negated(sumRows(lines, 'total', isReturned)),
        purchaseCount: String(bills.length),
        purchaseNum: sumRows(lines, 'num'),
        purchaseSum: sumRows(lines, 'total'),
      },
    };
  }),
];
