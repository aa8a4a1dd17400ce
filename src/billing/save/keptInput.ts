import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { isSameValue } from '@client/base/util/ownChanges';
import type { LineCounter } from '../counting/LineCounter';
import type { DraftRecord } from '../draft/draftRecord';
import { linesHashOf } from '../draft/formHash';
import type { BillItems } from '../items/BillItems';
import { type BillFormItem, BillFormSectionType } from '../items/billFormItem';
import { type BillLine, isOtherCharge } from '../lines/billLine';
import type { ShelfMode } from '../shelf/ShelfMode';
import { type BillParts, type MergedForm, partsOf } from './mergeEdit';

/** What a form keeps of the user's input when its bill is opened again. The question before names all other input. */
export interface KeptInput {
  /** The counted quantities and codes. */
  counter?: Pick<LineCounter, 'fields' | 'takeCounts'>;
  /** What was changed in the head, such as the receiving shop and the note. */
  head?: boolean;
  /** The put-away method and the locations. */
  shelf?: Pick<ShelfMode, 'keepChoices'>;
  /** Other fields of the lines, which the form itself puts back. */
  lineFields?: readonly (keyof BillLine)[];
}

interface InputHost {
  readonly items: BillItems;
  readonly skus: readonly BillLine[];
}

/** They depend on the receiving shop, and `ShelfMode` puts them back. */
const isShelfItem = (key: string) => key.startsWith('wmsLocat');

/** Call it before the bill is loaded again. The returned function puts back what stays. */
export function keepInput(
  { counter, head, shelf }: KeptInput,
  { items, skus }: InputHost,
  loaded: BillParts | undefined,
): () => void {
  const isChanged = ([key, { paramValue, groupName, disabled }]: [string, BillFormItem]) =>
    !disabled &&
    groupName !== BillFormSectionType.payway &&
    !isShelfItem(key) &&
    String(paramValue) !== loaded?.items[key];
  const changedItems = head ? [...items.fromItemsMap].filter(isChanged) : [];
  const restoreShelf = shelf?.keepChoices();
  return () => {
    counter?.takeCounts(skus);
    items.restore(changedItems.filter(([key]) => !items.get(key)?.disabled));
    restoreShelf?.();
  };
}

/** Names what the user has entered and the form does not keep. Empty if there is nothing. */
export function droppedInput(
  { counter, head, shelf, lineFields = [] }: KeptInput,
  mine: DraftRecord,
  loaded: BillParts,
  form: MergedForm,
): string {
  const kept = [
    ...lineFields,
    ...(counter ? [counter.fields.counted, 'uniCodes' as const, 'countedCodes' as const] : []),
  ];
  const withoutKept = (line: BillLine): BillLine => ({
    ...line,
    ...Object.fromEntries(kept.map((field) => [field, undefined])),
  });
  const inputOf = ({ content, items, payments, offsets }: BillParts): Record<string, unknown> => {
    const lines = (content?.lines ?? []).map(withoutKept);
    const droppedItems = Object.entries(items).filter(([key]) => !head && !(shelf && isShelfItem(key)));
    return {
      goods: linesHashOf(lines.filter((line) => !isOtherCharge(line))),
      charges: linesHashOf(lines.filter(isOtherCharge)),
      ...Object.fromEntries(droppedItems),
      ...Object.fromEntries((payments as [string, ...unknown[]][]).map(([key, ...paid]) => [key, paid])),
      offsets,
    };
  };
  const own = partsOf(mine, form);
  // A payment that only follows the total was not entered.
  const entered = mine.payment?.isUntouched ? { ...own, payments: loaded.payments } : own;
  const [before, now] = [inputOf(loaded), inputOf(entered)];
  const { t } = i18n;
  const titles: Record<string, string> = {
    ...Object.fromEntries([...(mine.formData || [])].map(([key, { title }]) => [key, title])),
    goods: t('goods'),
    charges: t('_billing.otherCharges'),
    offsets: t('_billing.offset'),
  };
  return Object.keys({ ...now, ...before })
    .filter((key) => !isSameValue(now[key], before[key]))
    .map((key) => titles[key])
    .join(punctuate`、`);
}
