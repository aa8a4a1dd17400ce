import type { ServerResult } from '@client/contract/operation';
import { getNetworkConfig } from '../config/networkConfig';
import { createAbortSignal } from './abortSignal';
import { encodeForm, encodeUrl, type UrlParams } from './encoding';
import { KWError, NetErrorType, type RefusedResult } from './KWError';
import { exchange, TransportFailure } from './transport';

export interface RequestOptions {
  /** Milliseconds before an attempt is given up. */
  timeout?: number;
  /** Retries after a failed attempt; 0 means none. */
  repeatTimes?: number;
  needEncryption?: boolean;
  httpHeader?: Record<string, string>;
}

/** Parameters of a call; `urlParams` travel in the query string. */
export interface CallParams {
  urlParams?: UrlParams;
  [field: string]: unknown;
}

export interface RequestDetails {
  url: string;
  params: CallParams;
}

/** One finished attempt. */
export interface RequestRecord {
  url: string;
  /** The interface id or API key. */
  operation?: string;
  /** Elapsed milliseconds. */
  time: number;
  responseData?: ServerResult;
  error?: KWError;
}

/** What the request layer asks of the server-line switcher. */
export interface LineSwitcher {
  setCurrentUseLineByCode(code: string, url: string): void;
  getFastestLine(code: string): Promise<string | undefined>;
}

export interface ErrorMessages {
  TimeOutMg?: string;
  /** When set, shown in place of the server's own message. */
  BusinessErrorMg?: string;
  HttpErrorMg?: string;
  NotInternetMg?: string;
}

export interface RequestConfig {
  baseURL: string;
  useSignalTimeout: boolean;
  timeout: number;
  repeatTimes: number;
  showResponsLog: boolean;
  commonParams: CallParams;
  commonUrlParams?: UrlParams;
  sdnSvc?: LineSwitcher;
  serverList?: string[];
  encryptionApiKeyList: string[];
  /** Returns the result or throws a `KWError`. */
  defaultResultFilterInterceptor?: (result: ServerResult, request: RequestDetails) => ServerResult;
  requestInterceptor?: (params: CallParams, options: RequestOptions) => CallParams;
  logInterceptor?: (record: RequestRecord) => void;
  infoLog?: (text: string) => void;
  errorMessage: ErrorMessages;
}

/** What the retry decision knows of one call. */
export interface AttemptRecord {
  options: RequestOptions;
  error?: KWError;
  retryTimes?: number;
}

interface Call {
  method: 'GET' | 'POST';
  url: string;
  /** Sent to the current server line, which may change between attempts. */
  onBaseLine: boolean;
  params: CallParams;
  headers: Record<string, string>;
  body?: string;
  options: RequestOptions;
}

const FORM = 'application/x-www-form-urlencoded';
const JSON_TYPE = 'application/json';

const isFullUrl = (url: string) => /^https?:\/\//i.test(url);
const withoutSlash = (url: string) => url.replace(/\/+$/, '');

export class NetRequest {
  private config: RequestConfig = {
    baseURL: '',
    useSignalTimeout: true,
    timeout: 15000,
    repeatTimes: 2,
    showResponsLog: false,
    commonParams: {},
    encryptionApiKeyList: [],
    errorMessage: {},
  };
  private baseUrl = '';
  private contentType = FORM;

  /** Sets the transport's defaults. */
  init() {
    this.contentType = FORM;
  }

  setRequestConfig(config: Partial<RequestConfig>) {
    this.config = { ...this.config, ...config };
  }

  getRequestConfig() {
    return this.config;
  }

  /** Lays the given fields over the common parameters; a field that is undefined is no longer sent. */
  setCommonParams(params: CallParams) {
    this.setRequestConfig({ commonParams: { ...this.config.commonParams, ...params } });
  }

  setBaseUrl(url: string) {
    this.baseUrl = url;
  }

  /** The current server line, or the default server before a session has one. */
  getBaseUrl() {
    return this.baseUrl || getNetworkConfig().serverURL2;
  }

  post<Answer = ServerResult>(url: string, params: object = {}, options: RequestOptions = {}) {
    return this.call<Answer>('POST', url, !isFullUrl(url), params, options);
  }

  postFullUrl<Answer = ServerResult>(url: string, params: object = {}, options: RequestOptions = {}) {
    return this.call<Answer>('POST', url, false, params, options);
  }

  get<Answer = ServerResult>(url: string, params: object = {}, options: RequestOptions = {}) {
    return this.call<Answer>('GET', url, !isFullUrl(url), params, options);
  }

  private async call<Answer>(
    method: Call['method'],
    url: string,
    onBaseLine: boolean,
    ownParams: object,
    options: RequestOptions,
  ): Promise<Answer> {
    const { requestInterceptor, commonParams, commonUrlParams } = this.config;
    // The interceptor writes into what it is given, which may be a record that the caller sends again.
    let params: CallParams = { ...ownParams };
    if (params.urlParams) params.urlParams = { ...params.urlParams };
    if (requestInterceptor) params = requestInterceptor(params, { ...options });
    if (this.needsEncryption(params, options)) throw new Error('netRequest.encrypt is not written yet');
    // A GET to a foreign server carries nothing of the session.
    const { urlParams, ...fields } =
      method === 'GET' && !onBaseLine ? params : { ...commonParams, ...params };
    const headers = { 'Content-Type': this.contentType, ...options.httpHeader };
    const address = encodeUrl(url, urlParams, commonUrlParams);
    const result = await this.send({
      method,
      url: address,
      onBaseLine,
      params,
      headers,
      body: headers['Content-Type'] === JSON_TYPE ? JSON.stringify(fields) : encodeForm(fields),
      options,
    });
    return result as Answer;
  }

  private needsEncryption(params: CallParams, options: RequestOptions) {
    return options.needEncryption || this.config.encryptionApiKeyList.includes(String(params['apiKey']));
  }

  /** Sends a call until it succeeds or no retry is left. */
  private async send(call: Call): Promise<ServerResult> {
    const record: AttemptRecord = { options: call.options };
    for (;;) {
      const line = this.getBaseUrl();
      const url = call.onBaseLine ? `${withoutSlash(line)}/${call.url.replace(/^\/+/, '')}` : call.url;
      const started = Date.now();
      const outcome = await this.attempt(url, call);
      this.config.logInterceptor?.({
        url,
        operation: String(call.params['interfaceid'] ?? call.params['apiKey'] ?? ''),
        time: Date.now() - started,
        ...outcome,
      });
      if (!outcome.error) return outcome.responseData;
      record.error = outcome.error;
      if (!this.needRetry(record)) throw outcome.error;
    }
  }

  private async attempt(
    url: string,
    call: Call,
  ): Promise<
    { responseData: ServerResult; error?: undefined } | { responseData?: ServerResult; error: KWError }
  > {
    const { useSignalTimeout, timeout } = this.config;
    const { method, headers, body, params, options } = call;
    const limit = useSignalTimeout ? createAbortSignal(options.timeout ?? timeout) : undefined;
    try {
      const text = await exchange(
        method === 'GET'
          ? {
              method,
              url: body ? `${url}${url.includes('?') ? '&' : '?'}${body}` : url,
              headers,
              signal: limit?.signal,
            }
          : { method, url, headers, body, signal: limit?.signal },
      );
      return { responseData: this.defaultResultFilter(JSON.parse(text), { url, params }) };
    } catch (failure) {
      const error = await this.getKWError(failure);
      return { error, responseData: error.extErrorInfo };
    } finally {
      limit?.cancelTimer();
    }
  }

  private defaultResultFilter(result: ServerResult, request: RequestDetails): ServerResult {
    const { defaultResultFilterInterceptor } = this.config;
    if (defaultResultFilterInterceptor) return defaultResultFilterInterceptor(result, request);
    if (Number(result.code) < 0) {
      throw new KWError({
        type: NetErrorType.BusinessError,
        message: 'BusinessError',
        errorCode: result.code,
        extErrorInfo: result as RefusedResult,
      });
    }
    return result;
  }

  needRetry(record: AttemptRecord) {
    const limit = record.options.repeatTimes ?? this.config.repeatTimes;
    if (limit === 0 || record.error?.type === NetErrorType.BusinessError) return false;
    if (record.retryTimes === undefined) record.retryTimes = 1;
    else if (record.retryTimes < limit) record.retryTimes += 1;
    else return false;
    return true;
  }

  private async getKWError(failure: unknown): Promise<KWError> {
    const { errorMessage } = this.config;
    if (failure instanceof KWError) {
      if (failure.message.startsWith('BusinessError')) {
        const { msg, error } = failure.extErrorInfo ?? {};
        failure.type = NetErrorType.BusinessError;
        failure.message = errorMessage.BusinessErrorMg || msg || error || '';
      }
      return failure;
    }
    const message = failure instanceof Error ? failure.message : String(failure);
    const config = failure instanceof TransportFailure ? failure.settings : undefined;
    return new KWError({ type: NetErrorType.UnknownError, message, config });
  }
}

export const netRequest = new NetRequest();
