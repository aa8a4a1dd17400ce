import { i18n } from '@client/base/i18n/i18n';
import type { AccountSet } from '@client/contract/accountSets';

/** The service's default names for an unnamed account set. */
const UNNAMED = ['默认帐套', '默认账套'];

/** The display name. An unnamed account set gets a default name in the user's language. */
export const accountSetName = (name: string): string =>
  UNNAMED.includes(name) ? i18n.t('defaultCompany') : name;

export const transAccountlist = <Item extends AccountSet>(accountSets: readonly Item[]): Item[] =>
  accountSets.map((item) => ({ ...item, shortName: accountSetName(item.shortName) }));
