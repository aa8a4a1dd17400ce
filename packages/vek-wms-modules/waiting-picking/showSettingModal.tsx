/*
 * Opens a sheet with one switch, for the automatic printing of picking bills, and provides the
 * header button that leads to it. The stored setting is loaded when the sheet appears. A change
 * shows at once, is saved for the given list and is then reported to the caller.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { Switch } from '@client/ui/switch/Switch';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import {
  loadPickingSetting,
  type PickingListName,
  type PickingSetting,
  savePickingSetting,
} from './pickingSettings';

interface SettingModalProps {
  list: PickingListName;
  /** Called after each change. */
  onConfirm?(setting: PickingSetting): void;
}

/** Lets the user change the settings of a list of goods to pick. */
export function showSettingModal(props: SettingModalProps): void {
  // The handler reads `sheet` when the user closes it, by which time the assignment is done.
  const sheet = slideModal.show(<SettingView {...props} onClose={() => sheet.hide()} />);
}

function SettingView({ list, onConfirm, onClose }: SettingModalProps & { onClose(): void }) {
  const { value } = useLoaded(() => loadPickingSetting(list));
  // Undefined until the first change, so that the loaded setting shows. From then on it takes
  // precedence, even over a load that ends later; with neither, the switch is off.
  const [changed, setChanged] = useState<PickingSetting>();
  const title = i18n.t('_waitPicking.autoPrint');

  // Takes the whole setting, which replaces the stored one and is not merged with it.
  function change(setting: PickingSetting) {
    setChanged(setting);
    // The caller is told only once the save has succeeded, so it can rely on the stored value; the
    // switch does not wait for that.
    void savePickingSetting(list, setting).then(() => onConfirm?.(setting));
  }

  return (
    <TallSheet title={i18n.t('settings')} style={styles.sheet} onClose={onClose}>
      <FormEditCell
        arrowHidden
        title={title}
        valueAction={
          <Switch
            aria-label={title}
            value={(changed ?? value)?.autoPrint ?? false}
            onChange={(autoPrint) => change({ autoPrint })}
          />
        }
      />
    </TallSheet>
  );
}

/** The button in a page's header that opens the settings. */
export const WaitPickingSetting = ({ list = 'waitPicking', onConfirm }: Partial<SettingModalProps>) => (
  <HeaderIcon
    name="settings"
    label={i18n.t('settings')}
    onPress={() => showSettingModal({ list, onConfirm })}
  />
);

const styles = StyleSheet.create({ sheet: { height: 'auto' } });
