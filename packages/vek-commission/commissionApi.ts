/*
 * Binds the operations of the contract to functions for the screens. sender turns an operation
 * into a function that takes the request's parameters, while the arrows around send build them
 * from a single id or pass none. Nothing here keeps state or handles a failure, so both are up to
 * the caller.
 */
import { send, sender } from '@client/base/request/send';
import { commissionOps } from '@client/contract/commission';
import type { Id } from '@client/contract/session';
import { shopOps } from '@client/contract/shops';
import { userDataOps } from '@client/contract/userData';

export const getShopListDataApi = sender(shopOps.list);
export const getRoleList = sender(userDataOps.posts);

export const findPerfsList = sender(commissionOps.ranking);
export const getPerfInfo = sender(commissionOps.totals);
export const getPerfInfoNew = sender(commissionOps.detail);
export const getPersonalBaseData = (staffid: Id) => send(commissionOps.personalBaseData, { staffid });

export const findPerfRules = sender(commissionOps.rules);
export const getPerfRuleInfo = sender(commissionOps.rule);
export const getUnDeletePerfRuleInfo = () => send(commissionOps.currentRule);
export const saveOrUpdatePerfRule = sender(commissionOps.saveRule);
/** Stops the rule. It can be enabled again. */
export const deletePerfRule = (id: Id) => send(commissionOps.stopRule, { id });
/**
 * Takes the same id as deletePerfRule and reverses it.
 */
export const undeletePerfRule = (id: Id) => send(commissionOps.enableRule, { id });
export const cancelPerfRule = (id: Id) => send(commissionOps.cancelRule, { id });
