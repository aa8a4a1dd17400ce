/*
 * Builds the export choices anew at each call, so their titles follow the current size name and
 * language.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { ExportItem } from '@/components/page-tableview/ExportMenu';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

/**
 * Used by both the plain pdf and the excel export, so a change here affects the two.
 */
const LINES = '1423';
const LINES_WITH_SIZE_COLUMNS = '1662';

/** The exports of the lines of sales bills. */
export const saleLineExports = (params: BizParamsStore): ExportItem[] => [
  { format: 'pdf', target: LINES, hasCustomFields: true },
  {
    format: 'pdf',
    target: LINES_WITH_SIZE_COLUMNS,
    hasCustomFields: true,
    title: `${params.getSizeName()}${i18n.t('_export.tableHeaderMode')}PDF`,
  },
  { format: 'excel', target: LINES, documentTitle: i18n.t('_table.saleDetail') },
];
