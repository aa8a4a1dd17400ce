/*
 * Shows a bar of tabs and, beneath it, the page whose key matches the active tab.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { Tabs } from '@client/vek-component/tabs/Tabs';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { DataStatistics } from './DataStatistics';

/** The pages of a provider on the partner network. */
export function Provider() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // The key is compared as text when the page is chosen below. Both spellings must stay equal, or
  // the tab would show nothing.
  const [tabs] = useState(() => [
    {
      key: 'dataStatistc',
      title: t('dataStatistics'),
      id: permissionMap.partnerNetwork.provider.statistics.id,
    },
  ]);
  // An index into the tabs, so it depends on their order.
  const [active, setActive] = useState(0);
  return (
    <View style={[styles.page, { backgroundColor: colors.primaryBackgroundColor }]}>
      <Tabs data={tabs} onItemClick={setActive} />
      {tabs[active]?.key === 'dataStatistc' && <DataStatistics />}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
