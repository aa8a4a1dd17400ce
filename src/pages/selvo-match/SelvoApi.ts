/*
 * Sends the four requests of the matching work and returns just the data part of each answer.
 * Parameter types are taken from the operation definitions in selvoOps, so a changed contract
 * shows up as a type error in the callers.
 */
import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import type { ParamsOf } from '@client/contract/operation';
import { selvoOps } from '@client/contract/selvo';

/** Matches the lines of a partner's bill to own goods. */
@injectable()
export class SelvoApi {
  preview = async (params: ParamsOf<typeof selvoOps.preview>) => (await send(selvoOps.preview, params)).data;
  saveRel = async (params: ParamsOf<typeof selvoOps.saveRel>) => (await send(selvoOps.saveRel, params)).data;
  matchOne = async (params: ParamsOf<typeof selvoOps.matchOne>) =>
    (await send(selvoOps.matchOne, params)).data;
  commitRels = async (params: ParamsOf<typeof selvoOps.commitRels>) =>
    (await send(selvoOps.commitRels, params)).data;
}
