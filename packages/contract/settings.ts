import { assumed } from './assumed';
import { byApiKey, type ServerResult } from './operation';

/** Records that a data clean can keep. Bills, stock and balances always go; shops, staff and settings always stay. */
export type KeptData = 'goods' | 'customers' | 'providers';

export interface AppMarketConfig {
  /** Logs the user in to the market's web pages. */
  token: string;
}

export const settingOps = {
  changeOwnPassword: byApiKey<{ jsonParam: { oldPwd: string; newPwd: string } }>(
    assumed('qv-vek-changePassword'),
  ),
  changeStaffPassword: byApiKey<{ jsonParam: { userId: string; mobile: string; newPwd: string } }>(
    assumed('qv-vek-changeStaffPassword'),
  ),

  /** Sends an SMS code to the owner's phone. */
  sendCleanCode: byApiKey<object>(assumed('qv-vek-dataClean-sendCode')),
  checkCleanCode: byApiKey<{ jsonParam: { captcha: string } }>(assumed('qv-vek-dataClean-checkCode')),
  clean: byApiKey<{ jsonParam: { captcha: string; keep: KeptData[] } }>(assumed('qv-vek-dataClean-run')),

  clearScores: byApiKey<{ jsonParam: object }>('qv-vek-dwxx-vipScoreClear'),
  marketTrustLogin: byApiKey<{ jsonParam: object }, ServerResult<AppMarketConfig>>('qv-mkt-trustLogin'),
};
