import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { PullControl } from '@client/vek-component/refresh-list/PullControl';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { useReturnEffect } from '@/hooks/useReturnEffect';
import { AppModeButton } from '@/pages/home/app-mode/AppModeButton';
import { HomeCard } from '@/pages/home/functions/HomeCard';
import type { HomeMenu } from './HomeMenu';
import { HomeMenuGrid } from './HomeMenuGrid';
import { HomeNoti } from './HomeNoti';
import { HomeStore } from './HomeStore';
import { openHomeMenu } from './openHomeMenu';
import { useWarehouseScans } from './useWarehouseScans';
import { WarehouseTitle } from './WarehouseTitle';
import { WorkStageSwitch } from './WorkStageSwitch';

const report = (error: Error) => alertHelper.alert(error);
const note = (error: Error) => kwlog(`warehouse home: ${error.message}`);

/** Loads the home when it opens, and the counts again whenever it is returned to. */
function useHomeLoading(store: HomeStore) {
  const isFocused = useScreenFocus();
  useEffect(() => {
    store.loadHomePageData().catch(report);
    store.loadCurrentWorkStage().catch(note);
  }, [store]);
  useReturnEffect(isFocused, () => store.getAppHomePageData().catch(note));

  useEvent(EventBus, EventTypes.REMOTE_CONFIG_CHANGED, ({ type }) => {
    if (type === 'sysparam') store.shopChanged().catch(note);
    if (type === 'permission' || type === 'all') store.permissionHasChanged().catch(note);
  });
}

/** The home of the extended warehouse application. */
export const VAVUzoHome = observer(function VAVUzoHome() {
  const store = useGlobalData(HomeStore);
  const { t } = useTranslation();
  const openCamera = useWarehouseScans();
  useHomeLoading(store);

  const { homePageData, defaultConfig, permissionSvc } = store;
  function badgeOf({ statisticDataIndex }: HomeMenu) {
    const count = statisticDataIndex && homePageData[statisticDataIndex];
    const isShown = defaultConfig.showStatisticData === '1' && count !== undefined && String(count) !== '0';
    return isShown ? String(count) : undefined;
  }

  return (
    <HeaderPage
      titleItem={<WarehouseTitle onSwitched={() => store.shopChanged().catch(report)} />}
      rightItem={
        <View style={styles.actions}>
          <HeaderIcon name="scan" label={t('_scan.title')} onPress={openCamera} />
          <HeaderIcon
            name="settings"
            label={t('_warehouse.arrangeTiles')}
            onPress={() => master_navigate('VAVUzo_HomePageSetting')}
          />
          <AppModeButton />
        </View>
      }
    >
      <ScrollView
        contentContainerStyle={styles.content}
        refreshControl={
          <PullControl refreshing={store.loading} onRefresh={() => store.loadHomePageData().catch(report)} />
        }
      >
        <HomeNoti />
        {permissionSvc.hasPermission(permissionMap.warehouse.workStage.id) && <WorkStageSwitch />}
        <HomeCard>
          <HomeMenuGrid
            menus={store.homePageMenus}
            badgeOf={badgeOf}
            onPress={(menu) => openHomeMenu(menu)}
          />
        </HomeCard>
      </ScrollView>
    </HeaderPage>
  );
});

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', alignItems: 'center' },
  content: { paddingBottom: 16 },
});
