import { joinTexts } from '@client/base/i18n/joinTexts';
import { punctuate } from '@client/base/i18n/punctuate';
import type { DistributionRow, Grouping } from './StorageDistributionStore';

/** The colour and the size of a row, of which either can be missing. */
export const skuName = ({ colorName, sizeName }: Pick<DistributionRow, 'colorName' | 'sizeName'>) =>
  joinTexts([colorName, sizeName], punctuate`，`);

export const groupKeyOf = (row: DistributionRow, grouping: Grouping): string =>
  grouping === 'location' ? row.locationName : skuName(row);
