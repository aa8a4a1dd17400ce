import type { ServerResult } from '@client/contract/operation';

/** Why a request failed. Pages compare these values as strings, so don't change them. */
export enum NetErrorType {
  TimeOut = '0',
  cancelRequest = '1',
  NotInternet = '2',
  HttpError = '3',
  UnknownError = '4',
  requestSettingError = '5',
  BusinessError = '6',
}

/** The response to a rejected call. */
export interface RefusedResult extends ServerResult {
  error?: string;
  msgId?: string;
  /** 1 if the call may be resent to override the warning. */
  enableSkip?: number | string;
  /** The warning to override, if the response has it in an object of its own. */
  skipInfo?: { msg?: string; msgId?: string };
  [field: string]: unknown;
}

/** How the failed request was sent, for the network log. */
export interface TransportSettings {
  url: string;
  method: string;
  /** HTTP status or the transport's own error code. */
  code?: number | string;
  /** The timeout in milliseconds, if it was exceeded. */
  timeout?: number;
}

export interface KWErrorFields {
  type?: NetErrorType;
  message?: string;
  errorCode?: number | string;
  extErrorInfo?: RefusedResult;
  config?: TransportSettings;
  silent?: boolean;
}

/** The error of every failed request; `message` is the text to show. */
export class KWError extends Error {
  type?: NetErrorType;
  /** The response's `code`, if the server rejected the call. */
  errorCode?: number | string;
  /** The whole response, if the server rejected the call. */
  extErrorInfo?: RefusedResult;
  config?: TransportSettings;
  /** Already handled: not to be shown again. */
  silent?: boolean;

  constructor({ message = '', ...fields }: KWErrorFields = {}) {
    super(message);
    this.name = 'KWError';
    Object.assign(this, fields);
  }

  get code() {
    return this.errorCode;
  }

  get msgId() {
    return this.extErrorInfo?.msgId;
  }

  get enableSkip() {
    return this.extErrorInfo?.enableSkip;
  }
}

/** The service has responded, and rejected the call. */
export const isRefusal = (error: unknown): error is KWError =>
  error instanceof KWError && error.type === NetErrorType.BusinessError;
