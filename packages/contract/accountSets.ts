import { assumed } from './assumed';
import { type LoginData, loginNumbers } from './login';
import { byApiKey, byInterface, type ListResult, type ServerResult } from './operation';
import type { AppBits, AuthType } from './values';

/** An account set that the session's mobile number may enter. */
export interface AccountSet {
  id: string;
  bizUnitId: string;
  bizTenantSn: string;
  shortName: string;
}

export interface AccessibleErp {
  sn: string;
  name: string;
  tenants: AccountSet[];
}

export interface AuthorisedMobile {
  mobile: string;
  authType: AuthType;
  name?: string;
  /** Assumed field. The account sets that the number is linked to. */
  accountSets?: { epid: string; name: string; vekUserName?: string }[];
}

export interface FiscalYear {
  id: string;
  name: string;
  /** Assumed field. */
  begindate?: string;
  /** Assumed field. */
  enddate?: string;
}

export const accountSetOps = {
  /** `rows` for the choice at login, `dataList` for the binding of a mobile number. */
  accessible: byApiKey<
    { sessionId?: string; appBits?: AppBits; singleSn?: 0 | 1; sn?: string },
    ServerResult<{ rows?: AccountSet[]; dataList?: { id: string; name: string; isDefault: number }[] }>
  >('cs-getAccessableAccountSetList', { numbers: { isDefault: 1 } }),
  erps: byApiKey<object, ServerResult<{ rows: AccessibleErp[] }>>(assumed('qv-wbz-findAccessibleErps')),

  authorisedMobiles: byApiKey<
    { authType: AuthType },
    ServerResult<{ rows?: AuthorisedMobile[]; bindingCount?: number; totalCount?: number }>
  >('qv-wbz-findAuthList', { numbers: { authType: 1, bindingCount: 1, totalCount: 1 } }),
  authorise: byApiKey<{
    jsonParam: { mobile: string; epid: string; vekUserId: string; authType: AuthType };
  }>('qv-wbz-addAuth'),
  /** `code` 0 means that the account was cancelled. */
  cancelAccount: byApiKey<{ mobile: string }>('qv-wbz-delAuth'),
  unlinkAccountSet: byApiKey<{ mobile: string; epid: string }>('qv-wbz-delRelateAccountSet'),
  authorisedStaff: byApiKey<
    { epid: string; sn?: string },
    ServerResult<{ rows?: { id: string; name: string; mobile?: string }[] }>
  >('qv-wbz-findAuthStaff'),

  /** A session for the service's own web pages. */
  webToken: byApiKey<object, ServerResult<{ token: string }>>('qv-gateway-mockToken-generateToken'),
  merchant: byApiKey<object, ServerResult<{ sn: string; name: string }>>(
    'qv-amkt-mpauth-getRegisterMerchantParam',
    { server: 'amkt' },
  ),

  fiscalYears: byInterface<object, ListResult<FiscalYear>>('ql-1182'),
  changeFiscalYear: byInterface<{ fyId: string }, ServerResult<LoginData>>('cs-reLoginWithFinYear', {
    numbers: loginNumbers,
  }),
};
