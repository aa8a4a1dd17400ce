import type { Id } from '@client/contract/session';
import { getSystemParams } from './WmsApi';

/** The values of system parameters by code, for one shop if `shopId` is set. Unset parameters are missing. */
export async function loadParams<Code extends string>(
  codes: readonly Code[],
  shopId?: Id,
): Promise<Partial<Record<Code, string>>> {
  const { dataList = [] } = await getSystemParams({
    codes: codes.join(','),
    ...(shopId && { shopId: String(shopId) }),
  });
  return Object.fromEntries(dataList.map(({ name, val }) => [name, String(val)])) as Partial<
    Record<Code, string>
  >;
}
