import { type KWError, NetErrorType } from './KWError';

export const withoutSlash = (url: string) => url.replace(/\/+$/, '');

/** Joined with exactly one slash. */
export const joinUrl = (base: string, path: string) => `${withoutSlash(base)}/${path.replace(/^\/+/, '')}`;

/** Whether another server line may do better: this one was silent or broken. */
export const blamesLine = ({ type, config }: KWError) =>
  type === NetErrorType.TimeOut ||
  type === NetErrorType.UnknownError ||
  (type === NetErrorType.HttpError && Number(config?.code) >= 500);
