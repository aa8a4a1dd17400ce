import { assumed } from './assumed';
import { byApiKey, type ServerResult } from './operation';
import type { AuthType } from './values';

/** The result of a login or an account set switch. */
export interface LoginData {
  sessionId: string;
  mobile: string;
  extProps: {
    /** Absent when the account has no maker-account code. */
    zrCode?: string;
    /** Id of the account set, used as `epid`. */
    bizUnitId: string;
    bizStaffId: string;
    bizTenantSn: string;
    /** The server lines, without a trailing slash. */
    vekUrls?: string[];
    altimoExt?: { authType: AuthType };
    /** 1 for a demo login. */
    demoFlag?: number;
    /** JSON text of a list of `DemoItem`. */
    demoItemsStr?: string;
    /** JSON text of a list of `ErpItem`. */
    allErpItems?: string;
    hasPwd?: number;
  };
}

export interface DemoItem {
  devType: AuthType;
  sn: string;
}

export interface ErpItem {
  sn: string;
}

interface LoginFields {
  code: string;
  saasId?: string;
  productCode?: string;
  extProps?: string;
  deviceOsType?: string;
  deviceOsVersion?: string;
}

export interface ChatIdentity {
  unionId: string;
  openId: string;
  nickName?: string;
  avatar?: string;
}

type LoginResult = ServerResult<LoginData>;

export const loginNumbers = { authType: 1, demoFlag: 1, hasPwd: 1 } as const;
const byLogin = { server: 'confc', numbers: loginNumbers } as const;

export const loginOps = {
  sendCaptcha: byApiKey<{ mobile: string; productCode?: string }>(assumed('qv-confc-authc-sendCaptcha'), {
    server: 'confc',
  }),
  byCaptcha: byApiKey<{ jsonParam: LoginFields & { captcha: string } }, LoginResult>(
    assumed('qv-confc-authc-loginByCaptcha'),
    byLogin,
  ),
  byPassword: byApiKey<{ jsonParam: LoginFields & { pwd: string } }, LoginResult>(
    assumed('qv-confc-authc-loginByPwd'),
    byLogin,
  ),
  byCarrierToken: byApiKey<
    { saasId: string; flashProductCode: string; token: string; extProps: string },
    LoginResult
  >(assumed('qv-confc-authc-flashLogin'), byLogin),
  /** The response has no `data` if the identity is not bound to a mobile number. */
  byChatApp: byApiKey<{ jsonParam: LoginFields & ChatIdentity }, LoginResult>(
    assumed('qv-confc-wxAuthc-loginByAppWx'),
    byLogin,
  ),
  /** Renews a session, for its own account set or another one of the same login. */
  refreshSession: byApiKey<{ sessionId: string; bizUnitId: string }, LoginResult>(
    assumed('qv-confc-authc-refreshSession'),
    byLogin,
  ),

  boundChatApp: byApiKey<{ appId: string; sessionId?: string }, ServerResult<Partial<ChatIdentity>>>(
    'qv-confc-wxAuthc-getBindAppWxLoginUser',
    { server: 'confc' },
  ),
  bindChatApp: byApiKey<
    ChatIdentity & { saasId: string; wxType: number; appId: string; sessionId: string },
    ServerResult<{ sessionId: string }>
  >('qv-confc-wxAuthc-bindAppWxLoginUser', { server: 'confc' }),
  unbindChatApp: byApiKey<{ appId: string; sessionId: string }, ServerResult<{ sessionId: string }>>(
    'qv-confc-wxAuthc-unbindAppWxLoginUser',
    { server: 'confc' },
  ),
};
