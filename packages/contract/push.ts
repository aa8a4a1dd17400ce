import { byApiKey, type RecordResult } from './operation';

export const pushOps = {
  registerClient: byApiKey<
    { cid: string; pushChannelCode: string },
    RecordResult<{ userEmbGuid: string; deviceEmbGuid: string }>
  >('qv-push-registerClient'),
  registerToken: byApiKey<
    { cid: string; token: string; prodType: string; mac: string },
    RecordResult<{ userEmbGuid: string }>
  >('qv-push-registerToken'),
};
