/*
 * Turns the record of one attempt into its side effects: ending the session, informing the line
 * switcher, noting timeouts and slow calls, and one JSON entry in the network log. Errors on the
 * way, thrown or rejected, go to the crash log instead of the caller.
 */
import { getTrackingUrl } from '@client/base/config/networkConfig';
import { container } from '@client/base/container/storeContainer';
import { LogTypeEnum, loganLogger } from '@client/base/log/loganLogger';
import type { RequestRecord } from '@client/base/request/requestConfig';
import { SESSION_ENDED } from '@client/contract/values';
import { networkInfo } from '@client/platform/network';
import { UserActionSvc } from '@client/user-action/UserActionSvc';
import { noteDeviceState } from '@/app/app-state/noteDeviceState';
import { seenAppState } from '@/app/app-state/seenAppState';
import { formatNetInfo } from '@/core/app/formatNetInfo';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { sdnSvc } from '@/core/server-lines/sdnSvc';
import { onSessionEnded } from '@/core/session/endSession';
import { UserStore } from '@/core/session/UserStore';
import { loggedResult } from './loggedResult';

/**
 * Milliseconds, exclusive: 2000 is not slow yet, 2001 is.
 */
const SLOW = 2000;

const noteFailure = (error: unknown) =>
  loganLogger.log(LogTypeEnum.CrashLog, error instanceof Error ? error.message : String(error));

async function noteTimeout() {
  kwlog(`请求超时，${formatNetInfo(await networkInfo.current())}`);
}

/** Reports the outcome to the server line switcher. */
function judgeLine({ url, error }: RequestRecord, params: BizParamsStore) {
  const { user } = container.resolve(UserStore);
  const mayMove =
    params.isOn('sc_enableSDN') && seenAppState.value !== 'background' && !url.startsWith(getTrackingUrl());
  // Without a user the outcome is reported whatever `mayMove` says. The URL passed on is the
  // user's base URL, not that of the request.
  if (mayMove || !user) sdnSvc.dealRequestResult({ url: user?.baseURL ?? '', error }).catch(noteFailure);
}

function resultOf({ responseData }: RequestRecord): unknown {
  try {
    return responseData && loggedResult(responseData);
  } catch (error) {
    // Costs only the response: the entry is still written, and `JSON.stringify` leaves out the
    // undefined field.
    noteFailure(error);
    return undefined;
  }
}

/** Called after every attempt of a call. */
export function logInterceptor(record: RequestRecord): void {
  try {
    const { url, operation, time, error } = record;
    // Comes first, so that a failure in the logging below can not keep an ended session from being
    // handled.
    if (error?.code === SESSION_ENDED) onSessionEnded().catch(noteFailure);
    if (error?.config?.code) kwlog(`网络错误:${error.config.code}`);
    if (error?.config?.timeout) noteTimeout().catch(noteFailure);
    const params = container.resolve(BizParamsStore);
    judgeLine(record, params);
    if (time > SLOW) noteDeviceState();
    if (params.showDebugLog()) UserActionSvc.getInstance().recordFetchTime(record);
    // Fields are picked by hand, as `JSON.stringify` skips the `message` of a plain Error.
    const failure = error && { type: error.type, message: error.message, errorCode: error.errorCode };
    const entry = { url, operation, time, error: failure, responseData: resultOf(record) };
    loganLogger.log(LogTypeEnum.NetworkLog, JSON.stringify(entry));
  } catch (error) {
    noteFailure(error);
  }
}
