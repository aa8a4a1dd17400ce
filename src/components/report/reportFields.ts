import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { Theme } from '@client/base/theme/theme';
import type { ColorValue } from 'react-native';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import { BizParamsStore, HIDDEN_MONEY } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';

/** A text key, or a function for a name that depends on the company. */
export type ReportText = TextKey | (() => string);

export const textOf = (text: ReportText): string => (typeof text === 'string' ? i18n.t(text) : text());

export type FieldValue = string | number | null | undefined;

/** How a report shows one field of its records. */
export interface ReportField {
  title: ReportText;
  show(value: FieldValue): string;
  /** Figures are shown with thousands separators, and right-aligned in tables. */
  isFigure?: boolean;
  isMoney?: boolean;
  /** The least width of its column in a table. */
  width?: number;
  /** Takes a whole line of the row. */
  hasOwnLine?: boolean;
  unitOf?(record: object): string;
  /** The parts of a sum, which a press on it lists. */
  partsOf?(record: object): readonly { title: string; titleValue: string }[];
  colorOf?(value: FieldValue, colors: Theme['colors']): ColorValue;
  /** A press on the value opens this page. It may report why there is none. */
  opens?(record: object): RouteLink | undefined;
  /** Leaves the field out of rows with such a value. */
  isLeftOut?(value: FieldValue): boolean;
  /** Whether the user may see the field at all. */
  isOffered?(): boolean;
}

const params = () => container.resolve(BizParamsStore);

/** `empty` stands for a missing value. */
export const text = (title: ReportText, empty = ''): ReportField => ({
  title,
  show: (value) => String(value || empty),
});

/** Left out of the rows that have no value. */
export const optionalText = (title: ReportText): ReportField => ({
  ...text(title),
  isLeftOut: (value) => !value,
});

export const styleNo = (): ReportField => text(() => term.styleNumName);

/** Left out for users who may not see the providers of styles. */
export const provider = (empty?: string): ReportField => ({
  ...text('provider', empty),
  isOffered: () => params().isSensitiveProvide(),
});

/** A quantity with the unit of the record's style, where units are in use. */
export const quantity = (title: ReportText): ReportField => ({
  ...text(title, '0'),
  isFigure: true,
  // Lists of stock values have the unit under another name.
  unitOf: ({ styleUnitName, show_styleUnit }: { styleUnitName?: string; show_styleUnit?: string }) =>
    params().getComparableUnit(styleUnitName ?? show_styleUnit),
});

/** A share, such as "12.5%". */
export const rate = (title: ReportText): ReportField => ({ ...text(title, '0%'), isFigure: true });

/** Leaves a field out, instead of masking it, for users who see no amounts at all. */
export const onlyWithMoney = (field: ReportField): ReportField => ({
  ...field,
  isOffered: () => params().isShowMoney(),
});

/** Leaves a field out of the rows that lack it. A 0 is shown. */
export const onlyIfSent = (field: ReportField): ReportField => ({
  ...field,
  isLeftOut: (value) => (value ?? '') === '',
});

type MoneyRight = 'salesshowmoney' | 'purprice' | 'movepricemoney';

const money = (right: MoneyRight, title: ReportText): ReportField => ({
  title,
  isFigure: true,
  isMoney: true,
  show(value) {
    const { val } = params().hasSensitiveFieldsPermission(right);
    return val === '1' && params().isShowMoney() ? String(value || 0) : HIDDEN_MONEY;
  },
});

/** An amount of sales, masked for users without the right to see it. */
export const salesMoney = (title: ReportText): ReportField => money('salesshowmoney', title);

/** A purchase price or amount, a profit or a stock value, masked for users without the right to see it. */
export const cost = (title: ReportText): ReportField => money('purprice', title);

/** An amount of a transfer between shops, masked for users without the right to see it. */
export const transferMoney = (title: ReportText): ReportField => money('movepricemoney', title);

/**
 * A partner's balance: a debt in red, otherwise green. Masked for users without the right to see it. The pages with
 * balances of suppliers need a permission, so that these only need the right to see amounts.
 */
export const balance = (title: ReportText, isOfProvider = false): ReportField => ({
  title,
  isFigure: true,
  isMoney: true,
  show(value) {
    const isShown = isOfProvider ? params().isShowMoney() : params().hasCustomerBalance();
    return isShown ? String(value || 0) : HIDDEN_MONEY;
  },
  colorOf(value, colors) {
    if (this.show(value) === HIDDEN_MONEY) return colors.primaryInfoColor;
    return Number(value) < 0 ? colors.dangerColor : colors.greenColor;
  },
});

/** Shows positive figures in red, and others, including 0, in green. A masked amount must not reveal its sign. */
export const bySign = (field: ReportField): ReportField => ({
  ...field,
  colorOf(value, colors) {
    if (field.show(value) === HIDDEN_MONEY) return colors.primaryInfoColor;
    return Number(value) > 0 ? colors.dangerColor : colors.greenColor;
  },
});
