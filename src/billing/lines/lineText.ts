/*
 * Turns bill lines into the texts a user reads: the calculation with its amount, and short lists
 * of goods for a question. `priceDescLabel` and `priceDesc` differ only in how they settle the
 * real price; both then hand it to `describe`, which puts one computed total into the text and
 * returns it as well, so the two cannot disagree.
 */
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberOf } from '@client/base/math/numberOf';
import { groupBy } from '@client/base/util/groupBy';
import { discountText } from '../money/discountText';
import { keptAmount, lineAmount } from '../money/lineAmount';
import { roundRealPrice, settledRealPrice } from '../money/priceLine';
import { type RoundingSettings } from '../money/rounding';
import { type BillLine } from './billLine';

export interface LineTextSettings {
  rounding: RoundingSettings;
  showDiscount: boolean;
  moneyUnit: string;
}

export interface LineText {
  /** The calculation: "10*3*0.8=24元". */
  desc: string;
  total: number;
}

function describe(line: BillLine, realprice: number, settings: LineTextSettings): LineText {
  const { rounding, showDiscount, moneyUnit } = settings;
  const price = line.price || 0;
  const discount = discountText(line.discount);
  const { skuPriceRound: digits } = rounding;
  // Without the discount the text reads price times quantity, so the list price stands in for the
  // real price here and the `realprice` argument is ignored.
  const total = showDiscount
    ? keptAmount(line, digits, realprice)
    : lineAmount({ ...line, realprice: price }, digits);
  // Two packs with a coefficient of 12 read "2*12"; a coefficient that counts as 0 leaves just the
  // number.
  const quantity = numberOf(line.conversionCoefficient)
    ? `${line.num}*${line.conversionCoefficient}`
    : line.num;
  const result = `=${total}${moneyUnit}`;
  if (!showDiscount) return { desc: `${price}*${quantity}${result}`, total };
  // With price 10, real price 8, quantity 3 and discount text 0.8, '0' begins with "8*3" and puts
  // the discount in brackets; other modes print "10*3*0.8".
  if (rounding.discountPriceRound !== '0')
    return { desc: `${price}*${quantity}*${discount}${result}`, total };
  return { desc: punctuate`${realprice}*${quantity}${result} (${i18n.t('discount')}：${discount})`, total };
}

/** For a line's cell. */
export const priceDescLabel = (line: BillLine, settings: LineTextSettings): LineText =>
  describe(line, roundRealPrice(line, settings.rounding), settings);

/** For a line editor, whose real price is not yet rounded by the discounted-price mode. */
export const priceDesc = (line: BillLine, settings: LineTextSettings): LineText =>
  describe(line, settledRealPrice(line, settings.rounding), settings);

/** The names of the line's colour and size. */
export const skuNames = (
  line: Pick<BillLine, 'show_mat_propdres_colorid' | 'show_mat_propdres_sizeid'>,
  separator = ' / ',
): string => joinTexts([line.show_mat_propdres_colorid, line.show_mat_propdres_sizeid], separator);

const LONGEST_PROMPT = 450;

/** Lists lines by style for a question to the user. */
export function buildPromptMsg(lines: readonly BillLine[]): string {
  // Ids are compared as numbers, so style 9 comes before style 10.
  const text = [...groupBy(lines, (line) => String(line.mat_propdres_styleid))]
    .sort(([a], [b]) => Number(a) - Number(b))
    .map(([, ofStyle]) => {
      const skus = ofStyle.map((line) => skuNames(line, ', '));
      return `[${i18n.t('styleNo')}${ofStyle[0]?.show_mat_propdres_styleid} ${skus.join(';')}]`;
    })
    .join(punctuate`、`);
  return text.length > LONGEST_PROMPT ? `${text.slice(0, LONGEST_PROMPT)}...` : text;
}
