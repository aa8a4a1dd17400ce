import { type KWError, NetErrorType } from './KWError';

export const withoutSlash = (url: string) => url.replace(/\/+$/, '');

export const joinUrl = (base: string, path: string) => `${withoutSlash(base)}/${path.replace(/^\/+/, '')}`;

/** Whether the error is the server line's fault, so that another line may succeed. */
export const blamesLine = ({ type, config }: KWError) =>
  type === NetErrorType.TimeOut ||
  type === NetErrorType.UnknownError ||
  (type === NetErrorType.HttpError && Number(config?.code) >= 500);
