import { container } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import type { DateFilter, ListParams } from '@client/contract/operation';
import type { PrintType } from '@client/contract/printTypes';
import { excelExportModal } from '@client/vek-component/excel-export/excelExportModal';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { View } from 'react-native';
import { DropDownList } from '@/components/drop-down/DropDownList';
import { DocSvc } from '@/core/documents/DocSvc';
import type { PdfDocument } from '@/core/documents/PdfParams';
import type { Navigation } from '@/core/navigation/Navigation';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PrintSvc } from '@/core/print/PrintSvc';

export interface ExportItem {
  format: 'pdf' | 'excel' | 'print';
  /** The server's export template. */
  target: string | number;
  /** The menu entry. By default it names the format. */
  title?: string;
  /** The document's title, if it is not the list's. */
  documentTitle?: string;
  /** Renames or leaves out parameters of the list, for a target that differs from the others. */
  exportParams?(params: Record<string, unknown>): Record<string, unknown>;
  /** The PDF page offers the choice of columns. */
  hasCustomFields?: boolean;
  /** Required for the format "print". */
  printType?: PrintType;
}

/** The two formats of one export template. `pdf` adds to the entry of the PDF. */
export const pdfAndExcel = (target: string, pdf?: Partial<ExportItem>): ExportItem[] => [
  { format: 'pdf', target, ...pdf },
  { format: 'excel', target },
];

interface ExportedList {
  title: string;
  getPdfParam(): Record<string, unknown>;
}

/** Exports what the list's search, sort and filters select, and reports a failure to the user. */
export async function exportList(
  list: ExportedList,
  item: ExportItem,
  navigation: Navigation,
): Promise<void> {
  const { target, documentTitle: title = list.title } = item;
  const listParams = list.getPdfParam();
  const params = item.exportParams?.(listParams) ?? listParams;
  if (item.format === 'excel') return excelExportModal.show({ ...params, target, excelTitle: title });
  if (item.printType !== undefined) {
    const request = { printType: item.printType, param: { ...params, target } };
    return container.resolve(PrintSvc).printBill(request, navigation);
  }

  const render = () =>
    new Promise<PdfDocument>((resolve, reject) => {
      void container
        .resolve(DocSvc)
        .downloadPdf(target, params, (error, source, shareUrl) =>
          source ? resolve({ source, shareUrl }) : reject(error),
        );
    });
  const { ok, value: document } = await runWithLoading(render);
  if (!ok) return;
  const { jsonparam: filters = params } = params as ListParams<DateFilter>;
  const { prodate1, prodate2 } = filters as Partial<DateFilter>;
  // A period may have only one of its dates.
  const dates = [prodate1, prodate2].filter(Boolean).join('_');
  const period = [
    prodate1 && punctuate`${i18n.t('exportStartDate')}：${prodate1}`,
    prodate2 && `${i18n.t('endDatePrefix')}${prodate2}`,
  ];
  navigation.navigate('PDF', {
    ...document,
    title,
    fileTitle: dates ? `${dates} ${title}` : undefined,
    needShare: true,
    text: period.filter(Boolean).join(' \n') || undefined,
    ...(item.hasCustomFields && { pdfTarget: target, onCustomFieldsChange: render }),
  });
}

const formatTitles = { pdf: 'exportTableAsPdf', excel: 'exportTableAsExcel', print: 'print' } as const;

export const exportTitle = ({ title, format }: ExportItem) => title ?? i18n.t(formatTitles[format]);

interface ExportMenuProps {
  list: ExportedList;
  items: readonly ExportItem[];
  /** Replaces the export of `list`. */
  onChoose?(item: ExportItem): void;
}

/** The header icon that opens a list's export formats. */
export function ExportMenu({ list, items, onChoose }: ExportMenuProps) {
  const navigation = useNavigation();
  const choose = onChoose ?? ((item: ExportItem) => exportList(list, item, navigation));
  return (
    <DropDownList
      items={items.map((item) => ({ title: exportTitle(item) }))}
      contentView={
        <View role="img" aria-label={i18n.t('export')}>
          <HeaderIcon name="export" />
        </View>
      }
      dropdownExtStyle={{ width: 170, minHeight: 0 }}
      onItemClickAtIndex={(index) => choose(items[index]!)}
    />
  );
}
