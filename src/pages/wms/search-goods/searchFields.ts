/*
 * Describes the fields a goods search can run on, pairing the texts shown to the user with the
 * request key that takes the input.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { LocatedStyleFilter } from '@client/contract/goodsPositions';

export interface SearchField {
  title: string;
  placeholder: string;
  /** The request field that takes the search text. */
  key: keyof LocatedStyleFilter;
}

/**
 * A function and not a constant, so the texts are translated when it is called and not once at
 * import.
 */
export const goodsSearchFields = (): SearchField[] => [
  { title: i18n.t('styleNo'), placeholder: i18n.t('placeNameStyle'), key: 'styleLikeName' },
  { title: i18n.t('stockLocation'), placeholder: i18n.t('searchWarehouseLocation'), key: 'locationLikeName' },
];

export const providerCodeField = (): SearchField => ({
  title: i18n.t('providerCode'),
  placeholder: i18n.t('enterSupplierStyleNo'),
  key: 'orgCodeLikeName',
});
