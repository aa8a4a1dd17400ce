import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { joinWords } from '@client/base/i18n/joinWords';
import { numberOf } from '@client/base/math/numberOf';
import {
  compareValues,
  NO_TEXTS,
  type SaveMineTexts,
  type ValueStates,
  withLabel,
} from '@/components/save-failure/saveMineTexts';
import { type BillLine, getSkuKey, isOtherCharge } from '../lines/billLine';
import { baseQuantity } from '../money/lineAmount';
import { type GoodsState, isSameLine, nameLines } from './mergeGoods';

export type MoneyText = (amount: number) => string;

export interface Totals {
  num: number;
  sum: number;
}

/** The goods before and after a colleague has changed them, and as "Save mine" saves them. */
type GoodsChange = Readonly<Record<'loaded' | 'stored' | 'saved', GoodsState>>;

interface TextSettings {
  joinsCodes: boolean;
  /** Absent for users who may not see amounts. */
  moneyText?: MoneyText;
}

const nameOf = (line: BillLine) =>
  isOtherCharge(line)
    ? line.mat_propdres_style_name
    : joinTexts([
        line.show_mat_propdres_styleid,
        line.show_mat_propdres_colorid,
        line.show_mat_propdres_sizeid,
      ]);

/** What a user counts or types, in the order in which a difference is named. */
const QUANTITIES: readonly ((line: BillLine) => number)[] = [
  baseQuantity,
  (line) => numberOf(line.recvnum),
  (line) => numberOf(line.__checkNum),
];

export const inPieces = (text: string) => joinWords(text, i18n.t('numUnit'));

/** "17 → 12 pcs". */
function comparePieces(states: ValueStates<number>): SaveMineTexts {
  const { changed, saved } = compareValues(states);
  return { changed: changed.map(inPieces), saved: saved.map(inPieces) };
}

export function totalTexts(
  { loaded, stored, seen, saved }: Record<'loaded' | 'stored' | 'seen', Totals> & { saved: Partial<Totals> },
  moneyText?: MoneyText,
): SaveMineTexts {
  const statesOf = (figure: keyof Totals) => ({
    loaded: loaded[figure],
    stored: stored[figure],
    seen: seen[figure],
    saved: saved[figure],
  });
  const figures = [
    comparePieces(statesOf('num')),
    moneyText ? compareValues(statesOf('sum'), moneyText) : NO_TEXTS,
  ];
  const whole = [
    inPieces(String(saved.num)),
    ...(moneyText && saved.sum !== undefined ? [moneyText(saved.sum)] : []),
  ];
  return withLabel(i18n.t('total'), {
    changed: figures.flatMap((texts) => texts.changed),
    saved: figures.some((texts) => texts.saved.length) ? whole : [],
  });
}

/** Of each part the first texts that there are. */
function firstOf(...options: readonly SaveMineTexts[]): SaveMineTexts {
  const first = (part: keyof SaveMineTexts) =>
    options.map((texts) => texts[part]).find(({ length }) => length) ?? [];
  return { changed: first('changed'), saved: first('saved') };
}

function compareLine(
  [was, current, kept]: readonly (BillLine | undefined)[],
  name: string | undefined,
  moneyText?: MoneyText,
): SaveMineTexts {
  const isCharge = isOtherCharge((was ?? current)!);
  // Goods that the user removes are 0 pieces, and have no price.
  const priced = isCharge ? kept : (kept ?? current);
  const statesOf = <Value>(read: (line?: BillLine) => Value, saved = kept): ValueStates<Value> => ({
    loaded: read(was),
    stored: read(current),
    seen: read(kept ?? current),
    saved: read(saved),
  });
  const quantities = QUANTITIES.map((read) => comparePieces(statesOf((line) => (line ? read(line) : 0))));
  const hasPrice = moneyText && (isCharge || (was && current));
  const figures = withLabel(
    name,
    isCharge ? NO_TEXTS : firstOf(...quantities),
    hasPrice
      ? compareValues(
          statesOf((line) => numberOf(line?.realprice), priced),
          moneyText,
        )
      : NO_TEXTS,
  );
  return firstOf(figures, withLabel(name, compareValues(statesOf((line) => line?.rem || '-'))));
}

/**
 * The lines that a colleague has changed, beginning with those that "Save mine" saves otherwise. `named` are the lines of
 * the form, since loaded ones may have no names.
 */
export function lineTexts(
  { loaded, stored, saved }: GoodsChange,
  named: readonly BillLine[],
  { joinsCodes, moneyText }: TextSettings,
): SaveMineTexts[] {
  const [old, now, next] = nameLines([loaded, stored, saved], joinsCodes);
  const names = new Map([...named, ...stored.lines].map((line) => [getSkuKey(line), nameOf(line)]));
  const texts = [...new Set([...now.keys(), ...old.keys()])].flatMap((key) => {
    const [was, current, kept] = [old.get(key), now.get(key), next.get(key)];
    const name = names.get(getSkuKey((current ?? was)!));
    if (!name || isSameLine([current, stored], [was, loaded])) return [];
    const isKept = isSameLine([kept, saved], [current, stored]);
    return [compareLine([was, current, isKept ? current : kept], name, moneyText)];
  });
  return texts.sort((a, b) => b.saved.length - a.saved.length);
}
