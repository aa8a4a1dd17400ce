/*
 * Offers the e-signature operations as ready-made functions, so callers pass at most the request
 * data; the status check takes none.
 */
import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { eSignatureOps } from '@client/contract/eSignature';

@singleton()
export class ESignatureApi {
  readonly checkESignature = () => send(eSignatureOps.status, {});
  readonly creatESignatureContract = sender(eSignatureOps.signBill);
  readonly creatStatementContract = sender(eSignatureOps.signStatement);
}
