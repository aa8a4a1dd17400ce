import { injectable } from '@client/base/container/storeContainer';
import { netRequest } from '@client/base/request/netRequest';
import { sender } from '@client/base/request/send';
import { type ExcelExportParams, exportOps } from '@client/contract/exports';
import type { AnswerOf } from '@client/contract/operation';

@injectable()
export class ExportExcelApi {
  readonly getXlsxTaskStatus = sender(exportOps.taskStatus);

  generateXlsx(params: ExcelExportParams) {
    const { generateXlsx } = exportOps;
    return netRequest.post<AnswerOf<typeof generateXlsx>>(generateXlsx.path, { actionType: 0, ...params });
  }
}
