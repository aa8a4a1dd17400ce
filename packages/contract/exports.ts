import { byApiKey, byInterface, type Operation, type ServerResult } from './operation';

/** The sort, search text and filters of a list, with the id of the server's export template. */
export interface ExportParams {
  target: string | number;
  [param: string]: unknown;
}

export interface ExcelExportParams extends ExportParams {
  excelTitle?: string;
}

export interface ExportColumn {
  field: string;
  name: string;
  /** 1 if the column is exported. */
  haveSet: 0 | 1;
  /** The position among all columns, so there may be gaps; -1 if the column is not exported. */
  order?: number;
}

/** "0" and "1": running. "2": finished. "3" to "5": failed. */
export type TaskStatus = '0' | '1' | '2' | '3' | '4' | '5';

/** Has its own endpoint, so the request carries no id. */
const generateXlsx: Operation<ExcelExportParams & { actionType?: 0 }, ServerResult & { taskNo: string }> = {
  ...byInterface('GenerateXlsx'),
  path: 'GenerateXlsx',
};

/** A GET of this path under a server line, with `ExportParams` and `sessionid`, returns the PDF itself. */
export const GENERATE_PDF_PATH = 'GeneratePDF';

export const exportOps = {
  generateXlsx,
  taskStatus: byInterface<{ taskNo: string }, ServerResult & { taskStatus?: TaskStatus; url?: string }>(
    'cs-get-tast-res-by-no',
  ),
  columns: byApiKey<{ target: string | number; jsonParam: object }, ServerResult<{ rows: ExportColumn[] }>>(
    'qv-vek-getExportColumns',
    { numbers: { haveSet: 1, order: 1 } },
  ),
  /** A list without an exported column restores the default columns. */
  setColumns: byApiKey<{ target: string | number; jsonParam: readonly ExportColumn[] }>(
    'qv-vek-setExportColumns',
  ),
};
