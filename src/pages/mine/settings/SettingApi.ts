/*
 * Sends the version query and the requests for changing passwords and cleaning data. Requests that
 * must not go out twice pass `ONCE`; the others use the defaults of `send` and `sender`.
 */
import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { homeOps } from '@client/contract/home';
import type { ParamsOf } from '@client/contract/operation';
import { settingOps } from '@client/contract/settings';
import { deviceInfo } from '@client/platform/device';

/** A repeated attempt would be refused if the first one had arrived, and a success would look like a failure. */
const ONCE = { repeatTimes: 0 };

@singleton()
export class SettingApi {
  fetchLatestVersion() {
    return send(homeOps.clientRelease, { productVersion: deviceInfo.appVersion });
  }

  changeOwnPassword(params: ParamsOf<typeof settingOps.changeOwnPassword>) {
    return send(settingOps.changeOwnPassword, params, ONCE);
  }
  changeStaffPassword = sender(settingOps.changeStaffPassword);

  sendCleanCode() {
    return send(settingOps.sendCleanCode, {}, ONCE);
  }
  checkCleanCode = sender(settingOps.checkCleanCode);
  cleanData(params: ParamsOf<typeof settingOps.clean>) {
    // Spreading `ONCE` keeps the ban on repeats while this request gets its own timeout. A request
    // that timed out may still have been carried out.
    return send(settingOps.clean, params, { ...ONCE, timeout: 60_000 });
  }
}
