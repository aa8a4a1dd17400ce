import { joinTexts } from '@client/base/i18n/joinTexts';

/** The two views of a style's detail. */
export enum DetailSortItemOptions {
  byStyleCode = 'byStyleCode',
  byCustomer = 'byCustomer',
}

export const skuHead = ({ colorname, sizename }: { colorname: string; sizename: string }) => ({
  header: { title: joinTexts([colorname, sizename], ' / ') },
});
