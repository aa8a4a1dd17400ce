import type { ServerResult } from '@client/contract/operation';

/** Why a request failed. Pages compare the values as text, so they stay as they are. */
export enum NetErrorType {
  TimeOut = '0',
  cancelRequest = '1',
  NotInternet = '2',
  HttpError = '3',
  UnknownError = '4',
  requestSettingError = '5',
  BusinessError = '6',
}

/** What the service says when it refuses a call. */
export interface RefusedResult extends ServerResult {
  error?: string;
  msgId?: string;
  /** 1 when the same call may be sent again past the warning. */
  enableSkip?: number | string;
  [field: string]: unknown;
}

/** How the failed request was sent, for the network log. */
export interface TransportSettings {
  url: string;
  method: string;
  /** HTTP status or the transport's own error code. */
  code?: number | string;
  /** The limit in milliseconds, when it was exceeded. */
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
  /** The server's `code` when it refused the call. */
  errorCode?: number | string;
  /** The server's whole answer when it refused the call. */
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
