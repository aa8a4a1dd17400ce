import { i18n } from '@client/base/i18n/i18n';
import type { AccountRow } from '@client/contract/accounts';

// The words depend on the company's language, which may differ from the client's. They count only without the codes.

export const isAccountEnabled = ({ invalidflagVal, invalidflag }: Partial<AccountRow>): boolean =>
  invalidflagVal ? invalidflagVal === '0' : invalidflag === i18n.t('No');

export const isDefaultAccount = ({ isdefaultVal, isdefault }: Partial<AccountRow>): boolean =>
  isdefaultVal ? isdefaultVal === '1' : isdefault === i18n.t('Yes');
