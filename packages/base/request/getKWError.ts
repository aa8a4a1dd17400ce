import { networkInfo } from '@client/platform/network';
import { i18n } from '../i18n/i18n';
import { KWError, NetErrorType } from './KWError';
import type { RequestConfig } from './requestConfig';
import { TransportFailure } from './transport';

const { t } = i18n;

/** A `msg` that is not a text cannot be shown. */
const textIn = (message: unknown) =>
  typeof message === 'string' ? message : message ? t('requestBadResponse') : '';

/** If the network state cannot be read, don't assume that the device is offline. */
const isOffline = () =>
  networkInfo.current().then(
    ({ isConnected }) => !isConnected,
    () => false,
  );

/** Converts a failure of the transport or the result filter to the error that callers receive. */
export async function getKWError(
  failure: unknown,
  { useSignalTimeout, errorMessage }: Pick<RequestConfig, 'useSignalTimeout' | 'errorMessage'>,
): Promise<KWError> {
  if (failure instanceof KWError) {
    if (failure.message.startsWith('BusinessError')) {
      const { msg, error } = failure.extErrorInfo ?? {};
      failure.type = NetErrorType.BusinessError;
      failure.message = errorMessage.BusinessErrorMg || textIn(msg) || textIn(error) || '';
    }
    return failure;
  }
  const text = failure instanceof Error ? failure.message : String(failure);
  if (!(failure instanceof TransportFailure)) {
    return new KWError({ type: NetErrorType.UnknownError, message: t('requestFailed') + text });
  }

  const { reason, settings: config } = failure;
  const fail = (type: NetErrorType, message: string) => new KWError({ type, message, config });
  const timeOutText = errorMessage.TimeOutMg ?? t('requestTimeOut');
  switch (reason) {
    case 'aborted':
      return useSignalTimeout
        ? fail(NetErrorType.TimeOut, timeOutText)
        : fail(NetErrorType.cancelRequest, 'cancel request');
    case 'status':
      return fail(
        NetErrorType.HttpError,
        `${errorMessage.HttpErrorMg ?? t('requestHttpError')}(${config.code})`,
      );
    case 'notSent':
      return fail(NetErrorType.requestSettingError, text);
    case 'noAnswer':
      if (/timeout|超时/.test(text)) return fail(NetErrorType.TimeOut, timeOutText);
      if (await isOffline()) {
        return fail(NetErrorType.NotInternet, errorMessage.NotInternetMg ?? t('requestNotInternet'));
      }
      // The platform's own message is only for the log.
      return new KWError({
        type: NetErrorType.UnknownError,
        message: t('requestFailed') + t('requestNoAnswer'),
        config: { ...config, code: text },
      });
  }
}
