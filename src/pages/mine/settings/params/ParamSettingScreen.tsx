/*
 * Shows the parameters of the groups given in the route, one card for each leaf group, with the
 * current value beside each name. Values are read from the shared BizParamsStore, which is also
 * updated after a save. Pressing a row opens the screen that edits that parameter.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { type OfferedParamCode, unsetValueOf } from '@client/contract/offeredParams';
import { observer } from 'mobx-react-lite';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { type ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { leafGroups, valueNamesOf } from './paramTree';

/** The parameters of some groups, each with its current value. */
export const ParamSettingScreen = observer(function ParamSettingScreen({
  navigation,
  route,
}: ScreenProps<'ParamSetting'>) {
  const { t } = useTranslation();
  const params = useGlobalData(BizParamsStore);

  // Takes the first value that is not empty, from the general lookup, the one for super users, or
  // the default for an unset parameter. `||` is needed because an empty string must fall through
  // too. A stored '1' is shown by its name if the parameter has a name for it, and otherwise as
  // '1'.
  function valueText(code: OfferedParamCode) {
    const value =
      params.hasSystemParamPermission(code).val ||
      params.hasSystemParamPermissionOnlySuper(code).val ||
      unsetValueOf(code);
    return valueNamesOf(code)?.[value] ?? value;
  }

  return (
    <SettingsPage title={t('_setting.func')}>
      {leafGroups(route.params.param).map(({ title, data = [] }) => (
        <SettingCard key={title} caption={title}>
          {data.map(({ code, name }) => (
            <SettingRow
              key={code}
              label={name}
              value={valueText(code)}
              onPress={() => navigation.navigate('ParamValue', { code })}
            />
          ))}
        </SettingCard>
      ))}
    </SettingsPage>
  );
});
