import { byApiKey, type ServerResult } from './operation';

/** Asks the user to have the tenant's real name verified. */
export interface VerificationReminder {
  /** Image of the QR code that opens the verification. */
  miniProgramCodeUrl?: string;
  content?: string;
}

export interface Advert {
  /** The page to show; without one there is no advert. */
  marketUrl?: string;
}

/** The announcement of a newer client. */
export interface UpgradeMessage {
  /** 1 and 2 ask the home page to announce it. */
  noticemethod?: number;
  version?: string;
  /** The release notes, one item per line. */
  content?: string;
}

export interface ClientRelease {
  /** The latest published version. */
  version?: string;
  upgradeMsg?: UpgradeMessage;
}

export const homeOps = {
  verificationReminder: byApiKey<{ devType: number; token: string }, ServerResult & VerificationReminder>(
    'qv-amkt-mpauth-getAuthFeeQRCode',
  ),
  advert: byApiKey<object, ServerResult<Advert>>('qv-mkt-getAdvertConfig'),
  clientRelease: byApiKey<{ productVersion: string }, ServerResult<ClientRelease>>(
    'qv-usv-getAppUpgradeInfo',
  ),
};
