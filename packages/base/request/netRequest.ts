import { UNKNOWN_KEY } from '@client/contract/gateway';
import type { Operation, ServerResult } from '@client/contract/operation';
import { withoutSecrets } from '@client/platform/log-file/withoutSecrets';
import { getNetworkConfig } from '../config/networkConfig';
import { createAbortSignal } from './abortSignal';
import { encodeForm, encodeUrl } from './encoding';
import { getKWError } from './getKWError';
import { KWError, NetErrorType, type RefusedResult, type TransportSettings } from './KWError';
import { blamesLine, joinUrl, withoutSlash } from './lines';
import {
  type CallParams,
  defaultConfig,
  type RequestConfig,
  type RequestDetails,
  type RequestOptions,
  type SendArguments,
} from './requestConfig';
import { toDeclaredForm } from './toDeclaredForm';
import {
  exchange,
  type HttpAnswer,
  isFullUrl,
  type TimeLimit,
  TransportFailure,
  transmit,
} from './transport';

/** A call in progress, independent of its transport. */
export interface Call extends RequestDetails {
  method: 'GET' | 'POST';
  options: RequestOptions;
  /** The response is plain text. */
  isText?: boolean;
  /** The call goes to a server outside the client's lines, whose address and responses must not be logged. */
  isPrivate?: boolean;
  /** Prepares the request for an absolute URL and returns a function that sends it. */
  prepare: (url: string) => (limit?: TimeLimit) => Promise<HttpAnswer>;
}

/** The retry state of one call. */
export interface AttemptRecord {
  options: RequestOptions;
  error?: KWError;
  retryTimes?: number;
}

type Outcome = { responseData?: ServerResult; error?: KWError };

const FORM = 'application/x-www-form-urlencoded';
const JSON_TYPE = 'application/json';

function parseAnswer(text: string, settings: TransportSettings): ServerResult {
  let answer: ServerResult | null = null;
  try {
    answer = JSON.parse(text);
  } catch {
    // A captive portal, for example, responds to every request with its login page.
  }
  if (answer === null) throw new TransportFailure('noAnswer', 'unreadable answer', settings);
  return answer;
}

export class NetRequest {
  private config = defaultConfig;
  private baseUrl = '';

  /** Resets to the default configuration. */
  init() {
    this.config = defaultConfig;
  }

  setRequestConfig(config: Partial<RequestConfig>) {
    this.config = { ...this.config, ...config };
  }

  getRequestConfig() {
    return this.config;
  }

  /** Merges the given fields into the common parameters. A field set to undefined is no longer sent. */
  setCommonParams(params: CallParams) {
    this.setRequestConfig({ commonParams: { ...this.config.commonParams, ...params } });
  }

  setBaseUrl(url: string) {
    this.baseUrl = url;
  }

  /** The current server line, or the default server before a session has one. */
  getBaseUrl() {
    return this.baseUrl || this.config.baseURL || getNetworkConfig().serverURL2;
  }

  post<Answer = ServerResult>(url: string, params?: object, options?: RequestOptions) {
    return this.call<Answer>('POST', url, params, options);
  }

  postFullUrl<Answer = ServerResult>(url: string, params?: object, options?: RequestOptions) {
    return this.call<Answer>('POST', url, params, options);
  }

  get<Answer = ServerResult>(url: string, params?: object, options?: RequestOptions) {
    return this.call<Answer>('GET', url, params, options);
  }

  /** Calls an operation. Its id is set first, so a caller's field of the same name overrides it. */
  send<Params extends object, Answer>(
    operation: Operation<Params, Answer>,
    ...[params, options]: SendArguments<Params>
  ): Promise<Answer> {
    const { method, server, path, idField, id, numbers } = operation;
    const { confcServerUrl, amktServerUrl } = getNetworkConfig();
    const url = { base: path, confc: confcServerUrl + path, amkt: amktServerUrl }[server];
    const fields = { [idField]: id, ...params };
    return this.call(method ?? 'POST', url, fields, { ...options, numbers });
  }

  private async call<Answer>(
    method: Call['method'],
    url: string,
    ownParams: object = {},
    options: RequestOptions = {},
    canRenewKey = true,
  ): Promise<Answer> {
    const { requestInterceptor, commonParams, commonUrlParams, encryptionApiKeyList } = this.config;
    // Copied, because the interceptor mutates its argument and the caller may reuse the object.
    let params: CallParams = { ...ownParams };
    if (params.urlParams) params.urlParams = { ...params.urlParams };
    if (requestInterceptor) params = requestInterceptor(params, { ...options });

    // A GET to a third-party server must not carry session data.
    const hasSession = method === 'POST' || !isFullUrl(url);
    const merged = hasSession ? { ...commonParams, ...params } : params;
    const isEncrypted = options.needEncryption || encryptionApiKeyList.includes(String(merged['apiKey']));
    // Loaded lazily: encrypted calls are rare and the libraries are large.
    const encryptSvc = isEncrypted ? (await import('./EncryptSvc')).EncryptSvc.getInstance() : undefined;
    const { urlParams, ...fields } = encryptSvc ? await encryptSvc.encrypt(merged, this) : merged;

    const sending = this.perform({
      method,
      url: encodeUrl(url, urlParams, commonUrlParams),
      params,
      options,
      prepare: (address) => {
        const headers = { ...options.httpHeader };
        if (method === 'GET') {
          const request = { method, url: encodeUrl(address, fields), headers };
          return (limit) => exchange(request, limit?.signal);
        }
        headers['Content-Type'] ??= FORM;
        const body = headers['Content-Type'] === JSON_TYPE ? JSON.stringify(fields) : encodeForm(fields);
        return (limit) => exchange({ method, url: address, headers, body }, limit?.signal);
      },
    });
    if (!encryptSvc) return (await sending) as Answer;
    try {
      return toDeclaredForm(encryptSvc.decryptRes(await sending), options.numbers) as Answer;
    } catch (error) {
      const isUnknownKey = error instanceof KWError && Number(error.errorCode) === UNKNOWN_KEY;
      if (!isUnknownKey || !canRenewKey) throw error;
      encryptSvc.forgetKey(String(fields['_sec_keyVer']));
      return this.call(method, url, ownParams, options, false);
    }
  }

  /** Sends a call until it succeeds or no retry is left. */
  async perform(call: Call): Promise<ServerResult> {
    const { interfaceid, apiKey } = call.params;
    const operation = String(interfaceid ?? apiKey ?? '');
    const record: AttemptRecord = { options: call.options };
    for (;;) {
      const line = isFullUrl(call.url) ? undefined : this.getBaseUrl();
      const url = line ? joinUrl(line, call.url) : call.url;
      const started = Date.now();
      const outcome = await this.attempt(url, call);
      const time = Date.now() - started;
      if (!call.isPrivate) {
        this.config.logInterceptor?.({ url: withoutSecrets(url), operation, time, ...outcome });
      }
      const { error } = outcome;
      if (!error) return outcome.responseData!;
      record.error = error;
      if (!this.needRetry(record)) throw error;
      // When several calls fail on the same line, only the first triggers a switch.
      if (line && line === this.getBaseUrl() && blamesLine(error)) await this.switchFastUrl(line);
    }
  }

  private async attempt(url: string, call: Call): Promise<Outcome> {
    const { useSignalTimeout, showResponsLog, infoLog } = this.config;
    const { method, params, options, isText, isPrivate, prepare } = call;
    const timeout = options.timeout ?? this.config.timeout;
    const limit = useSignalTimeout ? createAbortSignal(timeout) : undefined;
    const settings = { url: withoutSecrets(url), method };
    try {
      const text = await transmit(url, settings, prepare, limit);
      if (showResponsLog && !isPrivate) infoLog?.(`${settings.url} ${text}`);
      const plain = text as unknown as ServerResult;
      // Rejections are always JSON, even when plain text was requested.
      const answer =
        isText && !text.startsWith('{')
          ? plain
          : toDeclaredForm(parseAnswer(text, settings), options.numbers);
      const result = this.defaultResultFilter(answer, { url, params });
      return { responseData: isText ? plain : result };
    } catch (failure) {
      const error = await getKWError(failure, this.config);
      if (error.type === NetErrorType.TimeOut) error.config = { ...settings, timeout };
      return { error, responseData: error.extErrorInfo };
    } finally {
      limit?.cancelTimer();
    }
  }

  private defaultResultFilter(result: ServerResult, request: RequestDetails): ServerResult {
    const { defaultResultFilterInterceptor } = this.config;
    if (defaultResultFilterInterceptor) return defaultResultFilterInterceptor(result, request);
    if (Number(result?.code) < 0) {
      throw new KWError({
        type: NetErrorType.BusinessError,
        message: 'BusinessError',
        errorCode: Number(result.code),
        extErrorInfo: result as RefusedResult,
      });
    }
    return result;
  }

  /** Whether to retry a failed call. Counts the retry if so. */
  needRetry(record: AttemptRecord) {
    const limit = record.options.repeatTimes ?? this.config.repeatTimes;
    if (limit === 0 || record.error?.type === NetErrorType.BusinessError) return false;
    if (record.retryTimes !== undefined && record.retryTimes >= limit) return false;
    record.retryTimes = (record.retryTimes ?? 0) + 1;
    return true;
  }

  /** Switches from a failed base URL to the next server line. Never throws. */
  async switchFastUrl(failedUrl: string) {
    const { serverList = [], sdnSvc, infoLog } = this.config;
    try {
      if (serverList.length > 1) {
        const failed = serverList.findIndex((line) => withoutSlash(line) === withoutSlash(failedUrl));
        const next = serverList[(failed + 1) % serverList.length]!;
        this.setBaseUrl(next);
        sdnSvc?.setCurrentUseLineByCode('base', next);
      } else {
        const only = serverList[0] ?? (await sdnSvc?.getFastestLine('base'));
        if (only?.startsWith('http')) this.setBaseUrl(only);
      }
      infoLog?.(`${failedUrl} -> ${this.getBaseUrl()}`);
    } catch (error) {
      infoLog?.(`${failedUrl}: ${error}`);
    }
  }
}

export const netRequest = new NetRequest();
