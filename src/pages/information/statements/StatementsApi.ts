/*
 * Holds the statement requests in one shared object; `sender` fields take their parameters from
 * the caller, while `fetchTemplates` sends an empty object.
 */
import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { documentOps } from '@client/contract/documents';
import { statementOps } from '@client/contract/statements';

@singleton()
export class StatementsApi {
  readonly loadShareUrl = sender(documentOps.sharePdf);
  readonly fetchTemplates = () => send(statementOps.templates, {});
  readonly fetchBillFlow = sender(statementOps.billFlow);
  readonly fetchBillFlowHtml = sender(statementOps.billFlowPage);
}
