import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { hasUnclearComma } from '@client/base/math/typedNumber';
import { PriceId } from '@client/contract/goods';
import type { Id } from '@client/contract/session';

const { t } = i18n;

/** The edits of a price type. */
export enum SettingKind {
  rate = 1,
  additional,
  inUse,
  isDefault,
  mantissa,
}

/** A price that a rule can start from. */
export interface Basis {
  name: string;
  sid: string;
}

/** The tag price, the purchase price, then the given price types except the rule's own. */
export const basesOf = (types: readonly { name: string; sid?: Id }[], ownSid?: Id): Basis[] => [
  { name: t('tagPrice'), sid: PriceId.tag },
  { name: t('purchasePrice'), sid: PriceId.purchase },
  ...types.map(({ name, sid }) => ({ name, sid: String(sid) })).filter(({ sid }) => sid !== String(ownSid)),
];

export const isValidMantissaInput = (text: string): boolean => /^\d?$/.test(text);

/** A longer stored value has no limit, so that it can be shown and shortened. */
export const getMantissaMaxLength = (value?: Id | null): number | undefined =>
  String(value ?? '').length > 1 ? undefined : 1;

/** Whether a typed text may be taken. A refusal is reported in a toast. */
export function checkInput(text: string, kind: SettingKind.rate | SettingKind.additional): boolean {
  if (text === '' || hasUnclearComma(text) || (kind === SettingKind.additional && text === '-')) return true;
  if (!numberUtil.isNumber(text)) toast.show(t('enterNumberInPriceRule'), 2);
  else if (kind === SettingKind.rate && Number(text) < 0) toast.show(t('rateBelowZero'));
  else return true;
  return false;
}

/** Throws for a text that is no number, such as the lone "-" or the "1,000" that `checkInput` allows while typing. */
export function assertNumbers(...values: (Id | undefined)[]): void {
  if (values.some((value) => value && !numberUtil.isNumber(value)))
    throw new Error(t('enterNumberInPriceRule'));
}

/** The rate of a rule. An empty one next to an addition means that the price is only raised. */
export const rateOf = (rate: Id | undefined, additional: Id | undefined): Id =>
  rate || (Number(additional) ? '1' : '0');
