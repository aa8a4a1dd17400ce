/*
 * Declares the calls that register a push client under its `cid`, one with a channel code, the
 * other with a token.
 */
import { assumed } from './assumed';
import { byApiKey, type RecordResult } from './operation';

/**
 * Only `registerClient` is typed to return a `deviceEmbGuid`; `registerToken` yields just the
 * `userEmbGuid`.
 */
export const pushOps = {
  registerClient: byApiKey<
    { cid: string; pushChannelCode: string },
    RecordResult<{ userEmbGuid: string; deviceEmbGuid: string }>
  >(assumed('qv-push-registerClient')),
  registerToken: byApiKey<
    { cid: string; token: string; prodType: string; mac: string },
    RecordResult<{ userEmbGuid: string }>
  >(assumed('qv-push-registerToken')),
};
