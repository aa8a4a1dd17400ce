/*
 * Turns a record card into display texts: `changedLines` words the goods lines and `headFields`
 * the bill's head. Both take the page, because "history" also tells of changed colours, sizes and
 * styles and words head entries with an arrow even without an old value. Labels are translated at
 * each call, except that colour and size get theirs from the params and head entries bring their
 * own.
 */
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { punctuate } from '@client/base/i18n/punctuate';
import { type LineEntry, OpType } from '@client/contract/billHistory';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { RecordCard } from './recordCard';

/** "track": the history with tabs. "history": the page of change records. */
export type HistoryPage = 'track' | 'history';

type LineParams = Pick<BizParamsStore, 'getMoneyUnit' | 'getColorName' | 'getSizeName'>;

export interface ChangedLine {
  kind: 'added' | 'modified' | 'deleted';
  texts: string[];
}

/**
 * An absent side becomes empty text, which `joinTexts` leaves out together with its space.
 */
const transition = (label: string, old = '', value = '') =>
  punctuate`${label}：${joinTexts([old, '->', value])}`;

function wholeLine({ styleCode, styleName, price, colorSizeDets }: LineEntry, params: LineParams): string[] {
  // The first entry stands for the whole line; further ones are not read.
  const { color, size, oldVal, newVal } = colorSizeDets?.[0] ?? {};
  if (color && size)
    return [joinTexts([styleCode, styleName, color, size]), transition(i18n.t('num'), oldVal, newVal)];
  // Compared with `undefined`, so that a price of 0 is still shown. A card without amounts has no
  // price, and the style name stands alone.
  return [joinTexts([styleName, price !== undefined && `${price}${params.getMoneyUnit()}`], ': ')];
}

function modifiedLine(
  entry: LineEntry,
  quantityLabel: string,
  page: HistoryPage,
  params: LineParams,
): string[] {
  const { t } = i18n;
  const { styleCode, styleName, oldStyleCode, oldStyleName } = entry;
  const change = entry.colorSizeDets?.[0] ?? {};
  // The new value decides, so a quantity that fell to the text "0" is still reported.
  const ifNew = (label: string, old?: string, value?: string) => value && transition(label, old, value);
  // The old value decides: without one, the colour, size or style did not change.
  const ifOld = (label: string, old?: string, value?: string) =>
    page === 'history' && old && transition(label, old, value);
  return [
    joinTexts([styleCode, styleName, change.color, change.size]),
    ifNew(quantityLabel, change.oldVal, change.newVal),
    ifOld(params.getColorName(), change.oldColor, change.color),
    ifOld(params.getSizeName(), change.oldSize, change.size),
    ifOld(
      t('styleName'),
      oldStyleCode && joinTexts([oldStyleCode, oldStyleName], ','),
      joinTexts([styleCode, styleName], ','),
    ),
    ifNew(t('unitPrice'), change.priceOldVal, change.priceNewVal),
    ifNew(t('discount'), change.discountOldVal, change.discountNewVal),
    ifNew(t('remark'), change.oldRem, change.newRem),
  ].flatMap((text) => text || []);
}

/** A record's added, modified and deleted lines, in this order. */
export function changedLines(card: RecordCard, page: HistoryPage, params: LineParams): ChangedLine[] {
  // Reaches modified lines alone, since `wholeLine` words quantities with its own label.
  const quantityLabel = i18n.t(page === 'track' && card.opType === OpType.owedChange ? 'oweNum' : 'num');
  return [
    ...card.addData.map((entry) => ({ kind: 'added' as const, texts: wholeLine(entry, params) })),
    ...card.modifyData.map((entry) => ({
      kind: 'modified' as const,
      texts: modifiedLine(entry, quantityLabel, page, params),
    })),
    ...card.deleteData.map((entry) => ({ kind: 'deleted' as const, texts: wholeLine(entry, params) })),
  ];
}

export interface LabelledText {
  label?: string;
  value: string;
}

/**
 * Drops a row without a value, so a record that names no printer shows just its copies.
 */
function printFields({ mainData }: RecordCard): LabelledText[] {
  const entryOf = (field: string) => mainData.find((entry) => entry.field === field);
  const [copies, printer, connection] = ['printCount', 'printerRem', 'printerType'].map(entryOf);
  return [
    { label: copies?.name, value: copies?.newVal ?? '' },
    {
      label: i18n.t('printer'),
      value: joinTexts([printer?.newVal, connection?.newVal && `(${connection.newVal})`]),
    },
  ].filter(({ value }) => value);
}

/** What a record says about the bill's head. `tab` is the name of its kind. */
export function headFields(card: RecordCard, tab: string | undefined, page: HistoryPage): LabelledText[] {
  const { t } = i18n;
  // Comes before the page check, so print records read the same on both pages.
  if (tab === 'print') return printFields(card);
  if (page === 'history') {
    return card.mainData
      .filter(({ field }) => field !== 'changeBillId')
      .map(({ name, oldVal, newVal }) => ({ label: name, value: joinTexts([oldVal, '->', newVal]) }));
  }
  // On this page the lines tell the owed quantities, and the head adds nothing.
  if (card.opType === OpType.owedChange) return [];
  // In the "send" tab the entry without a name holds the id that `recordLink` opens, which is no
  // text for the user.
  const fields = card.mainData
    .filter(({ name }) => name || tab !== 'send')
    .map(({ name, oldVal, newVal = '' }) => ({
      label: name,
      value: oldVal ? joinTexts([oldVal, '->', newVal]) : newVal,
    }));
  const sharedAs = t(card.opType === OpType.sharePreview ? 'printPreview' : 'eTicket');
  return tab === 'share' ? [...fields, { label: t('sharedAs'), value: sharedAs }] : fields;
}
