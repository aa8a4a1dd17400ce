/*
 * Creates the contract for a sale or a statement and returns what the service answers, or an empty
 * object if the answer has no data. A rejected request is passed on to the caller.
 */
import { container } from '@client/base/container/storeContainer';
import { localStorage } from '@client/base/storage/localStorage';
import type { Contract } from '@client/contract/eSignature';
import { UserStore } from '@/core/session/UserStore';
import { ESignatureApi } from './ESignatureApi';
import { eventType, type SignRequest } from './signRequest';

export async function createContract({ event, param }: SignRequest): Promise<Contract> {
  const api = container.resolve(ESignatureApi);
  if (event === eventType.SALE) return (await api.creatESignatureContract({ pk: param.pk })).data ?? {};

  // The handler and the two other named fields stay out of both the saved copy and the request.
  const { completeHandler, sessionid: _sessionid, hiddenESign: _hiddenESign, ...statement } = param;
  const key = `${container.resolve(UserStore).getUserIdentifier()}-getContractData`;
  await localStorage.save({ key, data: statement });
  const { data = {} } = await api.creatStatementContract({ jsonParam: statement });
  // Without a document id the handler is not called, though the contract is still returned.
  if (data.docId) completeHandler?.(data.docId);
  return data;
}
