import { dateUtil } from '@client/base/date/dateUtil';
import { recordOf } from '@client/base/storage/shapes';
import dayjs from 'dayjs';
import { loadOwn, saveOwn } from '@/core/session/ownStored';
import type { FilterOption, FilterRow } from './filterRow';

/** The part of a filter row that is restored on the next visit. */
export type RememberedValue = Partial<Pick<FilterRow, 'value' | 'paramValue' | 'start' | 'end' | 'data'>> & {
  /** The day on which it was chosen. */
  rememberedAt?: string;
};

/** A row with a custom key stores its switch and its value under that one key; a stored value means "on". */
const stateKey = (pageKey: string, rowKey: string, rememberKey?: string) =>
  rememberKey || `filterRememberState${pageKey}${rowKey}`;
const valueKey = (pageKey: string, rowKey: string, rememberKey?: string) =>
  rememberKey || `filterRememberValue${pageKey}${rowKey}`;

export async function saveRememberState(
  pageKey: string,
  rowKey: string,
  enabled: boolean,
  rememberKey?: string,
): Promise<void> {
  // With a custom key a stored value already means "on", and writing the switch would overwrite it.
  if (enabled && rememberKey && (await loadRememberValue(pageKey, rowKey, rememberKey))) return;
  await saveOwn(stateKey(pageKey, rowKey, rememberKey), enabled);
}

export async function loadRememberState(
  pageKey: string,
  rowKey: string,
  rememberKey?: string,
): Promise<boolean> {
  // With a custom key the value itself is the switch.
  const isSwitch = (value: unknown): value is unknown => true;
  return Boolean(await loadOwn(stateKey(pageKey, rowKey, rememberKey), isSwitch));
}

export async function saveRememberValue(
  pageKey: string,
  rowKey: string,
  data: RememberedValue,
  rememberKey?: string,
): Promise<void> {
  await saveOwn(valueKey(pageKey, rowKey, rememberKey), data);
}

export async function loadRememberValue(
  pageKey: string,
  rowKey: string,
  rememberKey?: string,
): Promise<RememberedValue | null> {
  return (await loadOwn(valueKey(pageKey, rowKey, rememberKey), recordOf<RememberedValue>())) ?? null;
}

export async function clearRememberValue(
  pageKey: string,
  rowKey: string,
  rememberKey?: string,
): Promise<void> {
  await saveOwn(valueKey(pageKey, rowKey, rememberKey), null);
}

/** Applies the remembered selection to the current options, whose labels are in the current language. */
export function chooseRemembered(
  options: readonly FilterOption[] = [],
  remembered: readonly FilterOption[],
): readonly FilterOption[] {
  const chosen = remembered.filter(({ isSelected }) => isSelected).map(({ paramValue }) => paramValue);
  const isChosen = ({ paramValue }: FilterOption) => chosen.includes(paramValue);
  if (!options.length) return remembered;
  if (chosen.length && !options.some(isChosen)) return options;
  return options.map((option) => ({ ...option, isSelected: isChosen(option) }));
}

/** Ranges relative to today: their start and end in days before it. */
const RELATIVE_DATE_PRESETS = [
  [0, 0],
  [1, 1],
  [6, 0],
  [29, 0],
  [365, 0],
];

const isDay = (text: string) =>
  /^\d{4}-\d{2}-\d{2}$/.test(text) && dayjs(text).format(dateUtil.kDayFormatter) === text;

/** Recomputes a remembered quick choice from today. Explicit dates are unchanged. */
export function rebaseRememberedRange(
  { start, end, rememberedAt }: Pick<RememberedValue, 'start' | 'end' | 'rememberedAt'>,
  today = dateUtil.currentDate(),
): { start?: string; end?: string } {
  if (!start || !end || !rememberedAt || rememberedAt === today) return { start, end };
  if (![start, end, rememberedAt, today].every(isDay)) return { start, end };
  const from = dateUtil.daysDiff(start, rememberedAt);
  const to = dateUtil.daysDiff(end, rememberedAt);
  if (!RELATIVE_DATE_PRESETS.some(([first, last]) => first === from && last === to)) return { start, end };
  const before = (days: number) => dayjs(today).subtract(days, 'day').format(dateUtil.kDayFormatter);
  return { start: before(from), end: before(to) };
}
