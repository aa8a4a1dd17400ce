/*
 * Opens the settings dialog with the current choice ticked and, on confirmation, stores the keys,
 * passes them to `onChange` and closes. Cancelling only closes it, so neither the stored keys nor
 * the caller's table change.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { localStorage } from '@client/base/storage/localStorage';
import { SizeColSettingAlertView } from './SizeColSettingAlertView';
import { CHECKKEYS_LOCAL } from './stockStatistics';

/** Lets the user choose among `rowData`, and remembers the choice for all stock tables. */
export function showStatisticSetting(
  rowData: readonly { name: string; key: string }[],
  chosen: readonly { key: string }[],
  onChange: (keys: string[]) => void,
): void {
  const dialog = modalPortal.show(
    <SizeColSettingAlertView
      rowData={rowData}
      defaultCheckKey={chosen.map(({ key }) => key)}
      onCanel={() => dialog.hide()}
      onConfirm={(keys) => {
        // The save is not awaited, so the table updates at once.
        localStorage.save({ key: CHECKKEYS_LOCAL, data: keys });
        onChange(keys);
        dialog.hide();
      }}
    />,
  );
}
