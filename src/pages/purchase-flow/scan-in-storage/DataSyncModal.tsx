/*
 * Shows a sheet with one switch for each entry of `store.asynData`. A switch writes to the store
 * at once, by the entry's index, so the confirm button has nothing to apply and just closes the
 * sheet.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { Button } from '@/components/button/Button';
import { SwitchRow } from '@/components/setting-rows/SettingRow';
import type { ScanInStorageStore } from './ScanInStorageStore';

/** Asks which data of the other company's goods the own ones take over. */
const DataSync = observer(function DataSync({
  store,
  onClose,
}: {
  store: ScanInStorageStore;
  onClose(): void;
}) {
  const { t } = useTranslation();
  return (
    <ModalWrap safeArea title={t('chooseDetailsToCopy')}>
      {store.asynData.map(({ title, checked }, index) => (
        <SwitchRow
          key={title}
          label={title}
          isOn={checked}
          onChange={(isOn) => store.updateAsynData(index, isOn)}
        />
      ))}
      <View style={{ padding: 12 }}>
        <Button kind="main" text={t('confirm')} onPress={onClose} />
      </View>
    </ModalWrap>
  );
});

export function showDataSync(store: ScanInStorageStore): void {
  // `sheet` appears inside its own initializer. That works because `onClose` runs on a later
  // press, when `show` has returned and the constant is set.
  const sheet = slideModal.show(<DataSync store={store} onClose={() => sheet.hide()} />);
}
