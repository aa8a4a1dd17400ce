import { i18n } from '@client/base/i18n/i18n';
import type { AccountSet } from '@client/contract/accountSets';

/** What the service calls an account set that nobody has named. */
const UNNAMED = ['默认帐套', '默认账套'];

/** Gives account sets without a name of their own one in the user's language. */
export const transAccountlist = <Item extends AccountSet>(accountSets: readonly Item[]): Item[] =>
  accountSets.map((item) =>
    UNNAMED.includes(item.shortName) ? { ...item, shortName: i18n.t('/XObuQ') } : { ...item },
  );
