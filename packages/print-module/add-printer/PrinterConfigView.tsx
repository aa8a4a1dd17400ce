/*
 * Puts the device list and the editor of the chosen printer side by side. A choice on the left
 * replaces the editor on the right, whose key is the running number of the choice. The editor
 * reports when its template view is open, and that blocks further choices.
 */
import { useStyles } from '@client/base/theme/theme';
import type { PrinterConfig } from '@client/contract/printerConfig';
import { useState } from 'react';
import { View } from 'react-native';
import { PrintBleDeviceView } from '../scan-screen/PrintBleDeviceView';
import { getAddStyles } from './addStyles';
import type { PrintBleAddDeviceProps } from './PrintBleAddDeviceView';
import { PrinterEditor } from './PrinterEditor';

/** For pads: this device's printers beside the settings of the chosen one. */
export function PrinterConfigView({
  service,
  configStore,
}: Pick<PrintBleAddDeviceProps, 'service' | 'configStore'>) {
  const styles = useStyles(getAddStyles);
  // Each choice starts a new editor, also that of a second new printer.
  const [printer, setPrinter] = useState<{ deviceInfo?: PrinterConfig; choice: number }>({ choice: 0 });
  const [showTemplate, setShowTemplate] = useState(false);

  function onAddDevice({ deviceInfo }: { deviceInfo: PrinterConfig }) {
    // Another choice would change the key and unmount the editor together with its open template
    // view, so it is ignored meanwhile. Otherwise the count goes up, from 0 to 1 and then 2, even
    // if the same printer is chosen twice.
    if (!showTemplate) setPrinter(({ choice }) => ({ deviceInfo, choice: choice + 1 }));
  }

  return (
    <View style={styles.panes}>
      <View style={[styles.leftPane, showTemplate && styles.inert]}>
        <PrintBleDeviceView autoSelect startsWithNew needNavi service={service} onAddDevice={onAddDevice} />
      </View>
      {printer.deviceInfo && (
        <PrinterEditor
          key={printer.choice}
          service={service}
          configStore={configStore}
          deviceInfo={printer.deviceInfo}
          onTemplateShown={setShowTemplate}
        />
      )}
    </View>
  );
}
