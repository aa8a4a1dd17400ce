/*
 * Lists parameter groups and opens the one pressed on the ParamSetting screen. Without groups in
 * the route it starts from those of configInitParams.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { type ScreenProps } from '@/core/navigation/Navigation';
import type { ParamGroup } from '@/core/params/ParamSettingStore';
import { configInitParams } from './paramTree';

export function ParamGroupScreen({ navigation, route }: ScreenProps<'ParamGroup'>) {
  const { t } = useTranslation();
  const paramsGroups = route.params?.param ?? configInitParams();

  function open(group: ParamGroup) {
    // The next screen takes a list of groups. A group with subgroups passes those on, one with
    // only its own data is wrapped in an array, and one with neither does nothing when pressed.
    const param = group.subGroup ?? (group.data && [group]);
    if (param) navigation.navigate('ParamSetting', { param });
  }

  return (
    <SettingsPage title={t('_setting.func')}>
      <SettingCard>
        {paramsGroups.map((group) => (
          <SettingRow key={`row_${group.title}`} label={group.title} onPress={() => open(group)} />
        ))}
      </SettingCard>
    </SettingsPage>
  );
}
