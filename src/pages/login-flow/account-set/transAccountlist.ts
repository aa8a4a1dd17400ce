import { i18n } from '@client/base/i18n/i18n';
import type { AccountSet } from '@client/contract/accountSets';

/** What the service calls an account set that nobody has named. */
const UNNAMED = ['默认帐套', '默认账套'];

/** The name to show: an account set without one of its own is named in the user's language. */
export const accountSetName = (name: string): string => (UNNAMED.includes(name) ? i18n.t('/XObuQ') : name);

export const transAccountlist = <Item extends AccountSet>(accountSets: readonly Item[]): Item[] =>
  accountSets.map((item) => ({ ...item, shortName: accountSetName(item.shortName) }));
