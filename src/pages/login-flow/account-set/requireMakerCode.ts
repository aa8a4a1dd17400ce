/*
 * Rejects a login that lacks the code its application needs, with an error code that separates
 * staff from other users.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { LoginData } from '@client/contract/login';
import { AppMode, AuthType } from '@client/contract/values';
import { LoginError, LoginErrorCode } from '../LoginError';

/** The shop application requires a maker-account code; the warehouse applications do not. */
export function requireMakerCode({ extProps }: LoginData, mode: AppMode) {
  if (extProps.zrCode || mode !== AppMode.VEK) return;
  // A missing `authType` becomes NaN, which equals nothing, so the user does not count as staff.
  const isStaff = Number(extProps.altimoExt?.authType) === AuthType.ProAuthType;
  const { staffNotAuthorised, mobileNotAuthorised } = LoginErrorCode;
  throw new LoginError(i18n.t('mobileNotAuthorised'), {
    code: isStaff ? staffNotAuthorised : mobileNotAuthorised,
  });
}
