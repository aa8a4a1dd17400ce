import { i18n } from '@client/base/i18n/i18n';
import { isPhoneNumber } from '@client/base/util/appUtils';
import type { RoleEntry } from '@client/contract/session';
import type { StaffRecord } from '@client/contract/staff';
import type { AppMode } from '@client/contract/values';
import type { FormQRCode } from '@/components/form-edit/formItem';
import { AppModeList } from '@/core/app/AppModeList';

export const idsOf = (joined: unknown) =>
  String(joined ?? '')
    .split(',')
    .filter(Boolean);

/** The positions with the given ids, in the order of `roles`. */
export const rolesWithIds = (ids: readonly string[], roles: readonly RoleEntry[] = []) =>
  roles.filter(({ id }) => ids.includes(String(id)));

export const modeTitles = (modes: readonly AppMode[]) =>
  AppModeList.filter(({ appMode }) => modes.includes(appMode)).map(({ title }) => title);

export const codesOfStaff = ({ qrContent, qrTopic, qrFileid }: Partial<StaffRecord>): FormQRCode[] =>
  qrContent ? [{ qrContent, rem: qrTopic, qrFullImg: qrFileid }] : [];

/** A staff member has one code. Without one the fields are cleared. */
export const fieldsOfCodes = ([code]: readonly FormQRCode[] = []) => ({
  qrContent: code?.qrContent ?? '',
  qrTopic: code?.rem ?? '',
  qrFileid: code?.qrFullImg ?? '',
});

/**
 * A typed mobile number as it is saved. Staff sign in with it, so it loses the country code that a phone's contacts give
 * it, and throws unless the login page accepts it. The former number stays as it is.
 */
export function mobileToSave(typed: unknown, former = ''): string {
  const text = String(typed ?? '');
  const mobile = text.replace(/\s/g, '').replace(/^(\+|00)?86(?=1\d{10}$)/, '');
  if (text === former) return text;
  if (mobile && !isPhoneNumber(mobile)) throw new Error(i18n.t('enterValidMobile'));
  return mobile;
}
