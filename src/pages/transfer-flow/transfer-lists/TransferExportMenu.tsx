import { ExportMenu, pdfAndExcel } from '@/components/page-tableview/ExportMenu';
import type { TransferListStore } from './TransferListStore';

interface TransferExportMenuProps {
  list: TransferListStore;
  /** The server's export template. */
  target: string;
}

/** The export of a transfer list, for users who may export. */
export function TransferExportMenu({ list, target }: TransferExportMenuProps) {
  if (!list.mayExport) return null;
  return <ExportMenu list={list} items={pdfAndExcel(target)} />;
}
