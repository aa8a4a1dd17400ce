import type { ListResult, Operation, PageResult } from '@client/contract/operation';
import type { Call } from '../core/answer';
import { flattened } from '../core/selectRows';
import type { Wording } from '../core/wording';

type Column = readonly [field: string, name: Wording, kind?: 'number'];

export interface ExportContent {
  rows: readonly object[];
  /** The sum row, by field. */
  sums?: object;
  /** Lines between the title and the table, such as the period. */
  notes?: readonly string[];
  /** Replaces the target's title. */
  title?: string;
  /** The columns that take the place of one of the target's, by its field. */
  expanded?: Record<string, readonly Column[]>;
}

/** An export template. Its workbook and its PDF have the same content. */
export interface ExportTarget {
  id: string;
  title: Wording;
  /** A number is right-aligned, and is a numeric cell in a workbook. */
  columns: readonly Column[];
  /** `params` are the request's, without those that only control the export. */
  load(params: Record<string, unknown>, call: Call): ExportContent | Promise<ExportContent>;
}

/** What the file writers get: the chosen columns, and the cells as text. */
export interface ExportTable {
  title: string;
  notes: readonly string[];
  columns: readonly { name: string; isNumber: boolean }[];
  rows: readonly (readonly string[])[];
  sumRow?: readonly string[];
}

/** A `load` that exports all pages of a list operation, with the request's filters and order. */
export const allRowsOf =
  ({ id }: Pick<Operation, 'id'>): ExportTarget['load'] =>
  async (params, { run }) => {
    const list: ListResult<object> & PageResult<object> = await run(id, {
      ...params,
      pagesize: '0',
      pageSize: '0',
    });
    const { prodate1 = '', prodate2 = '' } = flattened(params);
    return {
      rows: list.dataList ?? list.data?.rows ?? [],
      sums: list.sumrow ?? list.data?.sum,
      notes: prodate1 || prodate2 ? [`${prodate1} – ${prodate2}`] : [],
    };
  };
