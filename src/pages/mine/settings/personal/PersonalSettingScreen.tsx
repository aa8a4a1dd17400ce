/*
 * Lists the personal settings in cards, with a switch for a plain setting and a selection list for
 * one with options. The store supplies the groups and takes the changes. The rows keep no state
 * and read it from the settings, where the value 1 marks a switch as on and an option as chosen.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { ModalSelectList } from '@/components/modal-select-list/ModalSelectList';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow, SwitchRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import type { PersonalSettingItem } from '@/core/session/personalSettings';
import { PersonalSettingStore } from './PersonalSettingStore';

const PersonalSettings = observer(function PersonalSettings() {
  const { t } = useTranslation();
  const store = useLocalStore<PersonalSettingStore>();

  const choose = ({ code, name, children = [] }: PersonalSettingItem) =>
    ModalSelectList.show({
      title: name,
      datas: children.map((option) => ({
        title: option.name,
        data: option.code,
        checked: option.value === 1,
      })),
      // Only the first selected item counts. If nothing is selected, chosen is undefined and no
      // change is sent.
      onConfirm: ({ items: [chosen] }) =>
        chosen && runWithLoading(() => store.chooseOption(code, chosen.data)),
    });

  // The presence of children decides, not their number: an empty list still gives a row that opens
  // a selection. Such a row shows no value, as does one where no option has the value 1. A failed
  // switch change is told in a toast.
  const rowOf = (item: PersonalSettingItem) =>
    item.children ? (
      <SettingRow
        key={item.code}
        label={item.name}
        value={item.children.find(({ value }) => value === 1)?.name}
        onPress={() => choose(item)}
      />
    ) : (
      <SwitchRow
        key={item.code}
        label={item.name}
        isOn={item.value === 1}
        onChange={(isOn) =>
          store.setSwitch(item.code, isOn).catch((error: Error) => toast.show(error.message))
        }
      />
    );

  return (
    <SettingsPage title={t('_personalSetting.title')}>
      {store.groups.map(({ title, data }) => (
        <SettingCard key={title}>{data.map(rowOf)}</SettingCard>
      ))}
    </SettingsPage>
  );
});

export const PersonalSettingScreen = withLocalStore(PersonalSettings, PersonalSettingStore);
