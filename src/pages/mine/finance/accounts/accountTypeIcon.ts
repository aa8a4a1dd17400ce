/*
 * Picks the glyph for an account's type from a fixed table; a type that the table lacks gets the
 * glyph of type ZERO.
 */
import { AccountType } from '@client/contract/accounts';
import type { GlyphName } from '@client/vek-component/icon/svgData';

const icons: Partial<Record<string, GlyphName>> = {
  [AccountType.ZERO]: 'money',
  [AccountType.ONE]: 'bill',
  [AccountType.TWO]: 'truck',
  [AccountType.THREE]: 'share',
  [AccountType.FOUR]: 'yidianliang',
  [AccountType.FIVE]: 'scan',
};

export const accountTypeIcon = (type: string): GlyphName => icons[type] ?? 'money';
