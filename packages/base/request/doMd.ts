/*
 * Stamps an event with time and version fields and posts it as JSON through netRequest.
 */
import { deviceInfo } from '@client/platform/device';
import dayjs from 'dayjs';
import { getTrackingUrl } from '../config/networkConfig';
import { netRequest } from './netRequest';

/** Sends a tracking event. Fire and forget: failures are ignored. */
export function doMd(event: object, url = getTrackingUrl()) {
  // The spread comes first, so the fields below replace the event's own: a type of 'click' is sent
  // as 'md'.
  const record = {
    ...event,
    event: 'tavro_front',
    datetime: dayjs().format('YYYY-MM-DD HH:mm:ss'),
    type: 'md',
    productVersion: deviceInfo.appVersion,
    systemVersion: deviceInfo.systemVersion,
  };
  netRequest
    .postFullUrl(url, record, { repeatTimes: 0, httpHeader: { 'Content-Type': 'application/json' } })
    .catch(() => {});
}
