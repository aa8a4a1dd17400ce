import type { Operation, ServerResult } from '@client/contract/operation';
import type { UrlParams } from './encoding';
import type { KWError } from './KWError';

export interface RequestOptions {
  /** Timeout per attempt, in milliseconds. */
  timeout?: number;
  /** Retries after a failed attempt; 0 means none. */
  repeatTimes?: number;
  /** The response is encrypted; only its `data` is returned. */
  needEncryption?: boolean;
  httpHeader?: Record<string, string>;
  /** The fields of the response that are numbers; `send` takes them from the operation. */
  numbers?: Operation['numbers'];
}

/** Parameters of a call. `urlParams` are sent in the query string. */
export interface CallParams {
  urlParams?: UrlParams;
  [field: string]: unknown;
}

type WithUrlParams<Params> = Params & Pick<CallParams, 'urlParams'>;

/** Parameters are optional only if the operation requires none. */
export type SendArguments<Params extends object> =
  Partial<Params> extends Params
    ? [params?: WithUrlParams<Params>, options?: RequestOptions]
    : [params: WithUrlParams<Params>, options?: RequestOptions];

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

/** What the request layer needs from the server line switcher. */
export interface LineSwitcher {
  setCurrentUseLineByCode(code: string, url: string): void;
  getFastestLine(code: string): Promise<string | undefined>;
}

/** Overrides for the default error messages. */
export interface ErrorMessages {
  TimeOutMg?: string;
  /** When set, shown in place of the server's message. */
  BusinessErrorMg?: string;
  HttpErrorMg?: string;
  NotInternetMg?: string;
}

export interface RequestConfig {
  baseURL: string;
  /** Whether the request layer aborts an attempt itself when the timeout expires. */
  useSignalTimeout: boolean;
  timeout: number;
  repeatTimes: number;
  showResponsLog: boolean;
  commonParams: CallParams;
  commonUrlParams?: UrlParams;
  sdnSvc?: LineSwitcher;
  /** Base URLs of the session's server lines. */
  serverList?: string[];
  /** API keys whose calls are always encrypted. */
  encryptionApiKeyList: string[];
  /** Returns the result or throws a `KWError`. */
  defaultResultFilterInterceptor?: (result: ServerResult, request: RequestDetails) => ServerResult;
  /** Runs once per call, whatever its number of attempts. */
  requestInterceptor?: (params: CallParams, options: RequestOptions) => CallParams;
  logInterceptor?: (record: RequestRecord) => void;
  infoLog?: (text: string) => void;
  errorMessage: ErrorMessages;
}

export const defaultConfig: RequestConfig = {
  baseURL: '',
  useSignalTimeout: true,
  timeout: 15000,
  repeatTimes: 2,
  showResponsLog: false,
  commonParams: {},
  encryptionApiKeyList: [],
  errorMessage: {},
};
