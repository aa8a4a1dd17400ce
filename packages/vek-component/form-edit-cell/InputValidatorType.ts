import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { numberUtil } from '@client/base/math/numberUtil';

/** What an input accepts. Invalid text shows an error below the input but is still passed to the caller. */
export enum InputValidatorType {
  money = 1,
  int = 2,
  /** A digit string such as a code, which is not normalised as a number. */
  numString = 3,
  zeroToOne = 4,
  phone = 5,
}

/** An error to show, a replacement for the typed text, or neither. */
export interface InputCheck {
  errorMsg?: string;
  value?: string;
}

// biome-ignore lint/suspicious/noConfusingVoidType: a validator may return nothing for valid input
export type InputValidator = (text: string) => InputCheck | null | undefined | void;

type Rule = (text: string) => InputCheck | undefined;

const fault = (key: TextKey): InputCheck => ({ errorMsg: i18n.t(key) });

const moneyAmount: Rule = (text) => (numberUtil.isNumber(text) ? undefined : fault('enterNumber'));

export const inputRules = {
  moneyAmount,
  int: (text) => moneyAmount(text) ?? (text.includes('.') ? fault('enterWholeNumber') : undefined),
  zeroToOne: (text) =>
    moneyAmount(text) ?? (Number(text) > 1 || Number(text) < 0 ? fault('enterNumberZeroToOne') : undefined),
} satisfies Record<string, Rule>;

export const rulesByType: Partial<Record<InputValidatorType, Rule>> = {
  [InputValidatorType.money]: inputRules.moneyAmount,
  [InputValidatorType.int]: inputRules.int,
  [InputValidatorType.zeroToOne]: inputRules.zeroToOne,
};
