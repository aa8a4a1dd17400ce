/*
 * Describes what the home shows: groups of function keys and three sections that can be switched
 * on or off. Two factories build a fresh layout per call, and the custom default starts from the
 * classic one, then turns the recommendations on and fills three groups.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';

export const CUSTOM_MENU = 'superHomeSet';

export interface Switchable {
  /** "1": shown on the home. */
  visibleFlag: string;
}

export interface FunctionGroup extends Switchable {
  name: string;
  itemKeys: string[];
}

export interface HomeLayout {
  customGroup: FunctionGroup[];
  recommend: Switchable;
  billCards: Switchable;
  goodsList: Switchable;
  /** "1": the user has finished the editor's guide. */
  guideFlag?: string;
}

export type LayoutSection = 'recommend' | 'billCards' | 'goodsList';

/**
 * A missing part counts as hidden, and so does a flag that is not exactly the string "1".
 */
export const isVisible = (part: Switchable | undefined): boolean => part?.visibleFlag === '1';
export const switched = (isOn: boolean): Switchable => ({ visibleFlag: isOn ? '1' : '0' });

/** For accounts without the custom home. Their functions come from the classic menu. */
export const classicLayout = (): HomeLayout => ({
  customGroup: [],
  recommend: switched(false),
  billCards: switched(true),
  goodsList: switched(true),
});

const group = (text: TextKey, ...itemKeys: string[]): FunctionGroup => ({
  name: i18n.t(text),
  ...switched(true),
  itemKeys,
});

/**
 * The spread must come first, because the later recommend and customGroup replace the classic
 * values.
 */
export const defaultCustomLayout = (): HomeLayout => ({
  ...classicLayout(),
  recommend: switched(true),
  customGroup: [
    group('_home.newSale', 'SaleBillForm'),
    group(
      'sale',
      'SaleBillList',
      'SalePendingBillList',
      'SaleOrderBill',
      'SaleOrderBillList',
      'DeliverImmediately',
    ),
    group('bill.tools', 'Scan', 'PrintBarCodeBatch', 'PrintTemplateScreen', 'SmartScanner'),
  ],
});
