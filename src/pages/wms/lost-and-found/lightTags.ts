import { getNetworkConfig } from '@client/base/config/networkConfig';
import { netRequest } from '@client/base/request/netRequest';
import {
  LIGHT_TAG_PATH,
  type LightTagAnswer,
  LightTagCode,
  type TagLight,
} from '@client/contract/itemFinder';

/** Proves that the tag in hand is the one that was entered. */
export const TAG_LIGHT_BIND: TagLight = { type: '10', color: 'red' };
export const TAG_LIGHT_FIND: TagLight = { type: '30', color: 'red' };

export interface LightResult {
  /** "invalid": there is no such tag. */
  status: 'ok' | 'invalid' | 'limited' | 'failed';
  message: string;
}

const VALID_MS = 60_000;

const verified = new Map<string, { result: LightResult; until: number }>();

/** Lights one tag. The tags belong to another server, which gets no session. */
export function callTag({ tagCode, ...light }: TagLight & { tagCode: string }): Promise<LightTagAnswer> {
  const { serverUrl, tenantId, accessToken } = getNetworkConfig().lightTags;
  return netRequest.get(
    serverUrl + LIGHT_TAG_PATH,
    { labNumber: tagCode, ...light },
    { httpHeader: { 'tenant-id': tenantId, Authorization: `Bearer ${accessToken}` } },
  );
}

export function parseCallTagResponse(
  { code, msg }: LightTagAnswer,
  texts: { rateLimited: string; failed: string },
): LightResult {
  switch (Number(code)) {
    case LightTagCode.LIT:
      return { status: 'ok', message: msg ?? '' };
    case LightTagCode.UNKNOWN_TAG:
      return { status: 'invalid', message: msg || texts.failed };
    case LightTagCode.TOO_OFTEN:
      return { status: 'limited', message: texts.rateLimited };
    default:
      return { status: 'failed', message: msg || texts.failed };
  }
}

/** Remembers whether a tag exists. After any other failure it can be lit again at once. */
export function rememberVerify(tagCode: string, result: LightResult, now: number): void {
  if (result.status === 'ok' || result.status === 'invalid')
    verified.set(tagCode, { result, until: now + VALID_MS });
}

export function getCachedVerify(tagCode: string, now: number): LightResult | undefined {
  const known = verified.get(tagCode);
  return known && now < known.until ? known.result : undefined;
}
