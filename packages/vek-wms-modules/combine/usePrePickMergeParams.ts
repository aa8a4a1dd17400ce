import { isIdSet } from '@client/base/util/isIdSet';
import type { Id } from '@client/contract/session';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { loadParams } from '../loadParams';

const PARAM_MERGE_DIRECT_DELIVER = 'wms_merge_direct_deliver';
const PARAM_DELIVER_BY_VERIFY = 'wms_deliver_by_verify_num';
const PARAM_AFTER_DELIVER_JUMP_EXPRESS = 'wms_after_deliver_jump_express';
const CODES = [
  PARAM_MERGE_DIRECT_DELIVER,
  PARAM_DELIVER_BY_VERIFY,
  PARAM_AFTER_DELIVER_JUMP_EXPRESS,
] as const;
type Code = (typeof CODES)[number];

/** What the shop's settings say about merging picking bills. Everything is off until they have loaded. */
export function usePrePickMergeParams(shopId: Id | undefined) {
  const load = async () =>
    isIdSet(shopId) ? loadParams(CODES, shopId) : ({} as Partial<Record<Code, string>>);
  const { value, error } = useLoaded(load, String(shopId));
  const isOn = (code: Code) => value?.[code] === '1';
  // Quantities that are still to be checked can't be sent.
  const allowDirectDeliver = isOn(PARAM_MERGE_DIRECT_DELIVER) && !isOn(PARAM_DELIVER_BY_VERIFY);
  return {
    allowDirectDeliver,
    btnTextKey: allowDirectDeliver ? ('merge_and_deliver' as const) : ('merge_only' as const),
    loading: !value && !error,
    needLogis: isOn(PARAM_AFTER_DELIVER_JUMP_EXPRESS),
  };
}
