import { i18n } from '@client/base/i18n/i18n';
import { joinWords } from '@client/base/i18n/joinWords';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberOf } from '@client/base/math/numberOf';
import { type BillLine, isOtherCharge } from '../lines/billLine';
import { baseQuantity } from '../money/lineAmount';
import { type GoodsState, isSameLine, nameLines } from './mergeGoods';

const MOST_LINES = 3;

export type MoneyText = (amount: number) => string;

export interface Totals {
  num: number;
  sum: number;
}

/** What a save over a colleague's change does. */
export interface Overwrite {
  /** The goods as the user has loaded them. Without lines if that is not known. */
  loaded: GoodsState;
  /** As somebody else has stored them meanwhile. */
  stored: GoodsState;
  /** As they will be saved. */
  saved: GoodsState;
  before: Totals;
  after: Totals;
  /** One text for each difference beside the goods, such as another customer. */
  items: readonly string[];
}

interface TextSettings {
  joinsCodes: boolean;
  /** Absent for users who may not see amounts. */
  moneyText?: MoneyText;
}

const nameOf = (line: BillLine) =>
  isOtherCharge(line)
    ? line.mat_propdres_style_name
    : [line.show_mat_propdres_styleid, line.show_mat_propdres_colorid, line.show_mat_propdres_sizeid].join(
        ' ',
      );

/** What a user counts or types, in the order in which a difference is named. */
const QUANTITIES: readonly ((line: BillLine) => number)[] = [
  baseQuantity,
  (line) => numberOf(line.recvnum),
  (line) => numberOf(line.__checkNum),
];

/** "17 → 12 pcs". Nothing for equal values. */
function changeText(before: number, after: number, textOf: (value: number) => string = String): string[] {
  return before === after ? [] : [`${textOf(before)} → ${textOf(after)}`];
}

const piecesText = (before: number, after: number) =>
  changeText(before, after).map((text) => joinWords(text, i18n.t('numUnit')));

const labelled = (label: string | undefined, changes: readonly string[]) =>
  changes.length ? [i18n.t('labelValue', { label, value: changes.join(punctuate`，`) })] : [];

function lineChanges(
  before: BillLine | undefined,
  after: BillLine | undefined,
  moneyText?: MoneyText,
): string[] {
  const price = (line: BillLine | undefined) => numberOf(line?.realprice);
  const isCharge = isOtherCharge(before ?? after!);
  const quantity = QUANTITIES.map((read) => piecesText(before ? read(before) : 0, after ? read(after) : 0));
  const hasPrices = moneyText && (isCharge || (before && after));
  const figures = [
    ...(isCharge ? [] : (quantity.find(({ length }) => length) ?? [])),
    ...(hasPrices ? changeText(price(before), price(after), moneyText) : []),
  ];
  const notes = [before?.rem, after?.rem].map((note) => note || '-');
  return figures.length || notes[0] === notes[1] ? figures : [notes.join(' → ')];
}

/**
 * Says what a save over a colleague's change does, in a few lines: the total, `items`, and each line that the colleague
 * has changed and that will be saved otherwise.
 */
export function overwriteText(
  { loaded, stored, saved, before, after, items }: Overwrite,
  { joinsCodes, moneyText }: TextSettings,
): string[] {
  const [old, now, next] = nameLines([loaded, stored, saved], joinsCodes);
  const total = labelled(i18n.t('total'), [
    ...piecesText(before.num, after.num),
    ...(moneyText ? changeText(before.sum, after.sum, moneyText) : []),
  ]);
  const lines = [...new Set([...now.keys(), ...next.keys()])].flatMap((name) => {
    const [was, current, kept] = [old.get(name), now.get(name), next.get(name)];
    const isReplaced =
      !isSameLine([kept, saved], [current, stored]) && !isSameLine([current, stored], [was, loaded]);
    return isReplaced ? labelled(nameOf((current ?? kept)!), lineChanges(current, kept, moneyText)) : [];
  });
  const texts = [...total, ...items, ...lines];
  return texts.length > MOST_LINES
    ? [...texts.slice(0, MOST_LINES - 1), `${texts[MOST_LINES - 1]} …`]
    : texts;
}
