import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { Switch } from '@client/ui/switch/Switch';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { lazy, Suspense, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { HomeMenu } from '../home/HomeMenu';
import { SettingStore } from './SettingStore';

const ScrollingSortableGrid = lazy(async () => ({
  default: (await import('@client/vek-component/gestures/gestureControls')).ScrollingSortableGrid,
}));

const isShown = ({ showInMainPage }: HomeMenu) => showInMainPage === '1';

const HomePageSetting = observer(function HomePageSetting({
  navigation,
}: ScreenProps<'VAVUzo_HomePageSetting'>) {
  const store = useLocalStore<SettingStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { settingFormConfig, homeStore } = store;
  const { menus, showStatisticData } = settingFormConfig;

  // The home may still be loading when this page is opened by its URL.
  const isHomeLoaded = homeStore.allMenus.length > 0;
  useLayoutEffect(() => {
    if (isHomeLoaded) store.setSettingFormConfig({ ...homeStore.defaultConfig, menus: homeStore.allMenus });
  }, [store, homeStore, isHomeLoaded]);

  const setMenus = (changed: HomeMenu[]) => store.setSettingFormConfig({ menus: changed });
  const byId = (id: string) => menus.find(({ menuPermissionId }) => menuPermissionId === id);

  async function save() {
    try {
      await store.saveHomePageData(store.getSaveHomePageParams(menus));
    } catch (error) {
      alertHelper.alert(error as Error);
      return;
    }
    toast.success(t('warehouseChangesSaved'));
    navigation.goBack();
  }

  function leave(done: (isLeaving: boolean) => void) {
    if (store.getAutoBackEnable()) done(true);
    else
      alertHelper.alertConfirm(
        t('_warehouse.leaveUnsaved'),
        () => done(true),
        () => done(false),
      );
  }

  function renderRow(id: string) {
    const menu = byId(id);
    if (!menu) return null;
    const toggle = (isOn: boolean) =>
      setMenus(menus.map((one) => (one === menu ? menu.shown(isOn ? '1' : '0') : one)));
    return (
      <View style={styles.row}>
        <IconFont name="drag" size={18} color={colors.secondaryInfoColor} />
        <EText numberOfLines={2} style={styles.title}>
          {menu.title}
        </EText>
        <Switch aria-label={menu.title} value={isShown(menu)} onChange={toggle} />
      </View>
    );
  }

  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('_warehouse.arrangeTiles')} onGoBack={leave} />
      <View style={styles.column}>
        <SettingCard>
          <SettingRow label={t('_warehouse.showCounts')}>
            <Switch
              aria-label={t('_warehouse.showCounts')}
              value={showStatisticData === '1'}
              onChange={(isOn) => store.setSettingFormConfig({ menus, showStatisticData: isOn ? '1' : '0' })}
            />
          </SettingRow>
        </SettingCard>
      </View>
      <View style={styles.list}>
        <Suspense>
          <ScrollingSortableGrid
            cells={menus.map(({ menuPermissionId }) => menuPermissionId)}
            columns={1}
            gap={1}
            isFixed={() => false}
            renderCell={renderRow}
            onSorted={(ids) => setMenus(ids.flatMap((id) => byId(id) ?? []))}
            contentStyle={styles.rows}
          />
        </Suspense>
      </View>
      <FootBar underForm>
        <Button kind="main" text={t('save')} disabled={!isHomeLoaded} onPress={save} />
      </FootBar>
    </View>
  );
});

export const HomePageSettingScreen = withLocalStore(HomePageSetting, SettingStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    column: pageColumn,
    list: { flex: 1 },
    rows: { ...pageColumn, padding: space.hSpacingSm },
    row: {
      minHeight: 56,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
