import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { useEvent } from '@client/base/events/useEvent';
import { type ExportItem, ExportMenu, exportList, pdfAndExcel } from '@/components/page-tableview/ExportMenu';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { TransferListStore } from './TransferListStore';

interface TransferExportMenuProps {
  list: TransferListStore;
  /** The server's export template. */
  target: string;
  /** Announces the chosen format. */
  event: 'TransferINExportChangedSuccessEvent' | 'TransferOUTExportChangedSuccessEvent';
}

const keyOf = ({ format }: ExportItem) => (format === 'pdf' ? 'PDF' : 'Excel');

/** The export of a transfer list, for users who may export. It is started by `event`. */
export function TransferExportMenu({ list, target, event }: TransferExportMenuProps) {
  const navigation = useNavigation();
  const items = pdfAndExcel(target);
  useEvent(DeviceEventEmitter, event, ({ key }) => {
    const item = items.find((one) => keyOf(one) === key);
    // The same page may be open a second time, further down in the stack.
    if (item && list.mayExport && navigation.isFocused()) void exportList(list, item, navigation);
  });
  if (!list.mayExport) return null;
  return (
    <ExportMenu
      list={list}
      items={items}
      onChoose={(item) => DeviceEventEmitter.emit(event, { key: keyOf(item) })}
    />
  );
}
