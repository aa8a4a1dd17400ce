import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberOf } from '@client/base/math/numberOf';
import { feedbacktextsMap } from '@/billing/goods/feedbacktextsMap';
import { skuLabel } from '@/billing/goods/returnCheck';
import { type BillLine, deliversOwedGoods, getSkuKey, hasUniqueCode } from '@/billing/lines/billLine';
import { skuNames } from '@/billing/lines/lineText';

// In the feedback-count style the page starts from the bill's quantities of the style and replaces the bill's lines.

export interface CheckOutcome {
  checkResult: boolean;
  feedbacktexts: string[];
}

export interface FeedbackCheck {
  id: 'params' | 'billtype' | 'skus';
  checker: () => CheckOutcome;
}

export const isEnteredByPieces = (line: BillLine): boolean =>
  numberOf(line.num) !== 0 && !numberOf(line.groupnum);

/**
 * Whether one size item and one return item per SKU can hold the lines. `isOffered` tells whether the page has an
 * item for a line's SKU: a line that it cannot show would be lost when the lines are replaced.
 */
export function checkBillLines(
  lines: readonly BillLine[],
  failsGroupCheck: boolean,
  isOffered: (line: BillLine) => boolean,
): CheckOutcome {
  const texts = new Set<string>();
  const firstLines = new Map<string, BillLine>();
  const differentPrices = new Set<string>();
  const repeated = new Set<string>();

  for (const line of lines) {
    if (deliversOwedGoods(line)) texts.add(feedbacktextsMap.owedGoods);
    if (failsGroupCheck) texts.add(feedbacktextsMap.notGroupMode);
    if (hasUniqueCode(line) || !isOffered(line)) texts.add(feedbacktextsMap.notRestorable);
    const earlier = [-1, 1].flatMap((num) => firstLines.get(getSkuKey({ ...line, num })) ?? []);
    if (earlier.some(({ realprice }) => numberOf(realprice) !== numberOf(line.realprice))) {
      differentPrices.add(skuLabel(line));
    }
    if (firstLines.has(getSkuKey(line))) repeated.add(skuLabel(line));
    else firstLines.set(getSkuKey(line), line);
  }

  if (differentPrices.size) texts.add([...differentPrices, i18n.t('differentPricesOnBillSuffix')].join(' '));
  if (repeated.size) texts.add([...repeated, i18n.t('repeatedOnBillSuffix')].join(' '));
  return { checkResult: texts.size === 0, feedbacktexts: [...texts] };
}

const discountOf = ({ discount }: BillLine) => numberOf(discount) || 1;

/** One text line for each picked SKU whose price or discount differs from that of its line on the bill. */
export function changedPriceText(billLines: readonly BillLine[], picked: readonly BillLine[]): string {
  const { t } = i18n;
  // An SKU's first line is the one that new pieces are merged into.
  const bySku = new Map([...billLines].reverse().map((line) => [getSkuKey(line), line]));
  return picked
    .flatMap((line) => {
      const old = bySku.get(getSkuKey(line));
      if (!old) return [];
      const [before, after] = [old, line].map(discountOf);
      const changes = [
        numberOf(old.price) !== numberOf(line.price) &&
          `${t('priceFromPrefix')} ${old.price} ${t('priceToPrefix')} ${line.price}`,
        before !== after && t('discountChange', { before, after }),
      ].filter(Boolean);
      const sku = skuNames(line, ', ');
      return changes.length ? punctuate`${sku}（${changes.join(punctuate`，`)}）\n` : [];
    })
    .join('');
}
