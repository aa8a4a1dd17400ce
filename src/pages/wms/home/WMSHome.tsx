/*
 * Shows the home of the warehouse application: a header with the user, a strip of figures, cards
 * of menu tiles and a dock with a scan button. The view holds no data itself: it reads figures,
 * sections and dock from its `WMSHomeStore`, and as an observer it is drawn again when what it
 * read changes. One `load` serves the focus effect, the remote config event and the pull to
 * refresh. A press on a tile goes through `open`, one on a dock entry straight to `openHomeMenu`,
 * while the scan button starts the camera of `useWarehouseScans`.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { PullControl } from '@client/vek-component/refresh-list/PullControl';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { figureSize } from '@/components/figure-band/figureSize';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { showSubMenuModal } from '@/components/sub-menu-modal/showSubMenuModal';
import { UserAvatar } from '@/components/user-avatar/UserAvatar';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { useFocusEffect } from '@/hooks/useFocusEffect';
import { AppModeButton } from '@/pages/home/app-mode/AppModeButton';
import { HomeCard } from '@/pages/home/functions/HomeCard';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { HomeMenuGrid } from './HomeMenuGrid';
import { openHomeMenu } from './openHomeMenu';
import { useWarehouseScans } from './useWarehouseScans';
import { type MenuGroup, WMSHomeStore } from './WMSHomeStore';

/**
 * Used for both the navigation header and the strip of figures below it, so that the two look like
 * one block.
 */
const HEAD_COLOR = '#3E4B76';
const DOCK_COLOR = '#455277';
const WHITE = '#fff';
/**
 * The style of a figure and the calculation of its `room` both use this value. If only one of them
 * changed, the font size would be chosen for a wrong width.
 */
const FIGURE_PADDING = 4;

/** Without the orders to deliver: they count for the shop that took them, so a warehouse would always show 0. */
const FIGURES = [
  ['unPuredNum', 'purchasesToReceive'],
  ['onRoadNum', 'inTransit'],
  ['stockNum', 'stock'],
] as const;

// After a return to the app the device may still be connecting, which needs no dialog.
const report = (error: Error) => toast.show(error.message);

/**
 * Asks which page to open only if there is a choice. If a tile has three pages but the user may
 * open just one of them, `menus` has one entry and that page opens at once. An empty list does
 * nothing.
 */
function open({ menus, title }: MenuGroup) {
  if (menus.length > 1) showSubMenuModal({ title, value: menus, onChange: (menu) => openHomeMenu(menu) });
  else if (menus[0]) openHomeMenu(menus[0]);
}

/**
 * Each item takes an equal share of the dock's width through `flex: 1`, so more items mean
 * narrower titles, which may wrap to a second line.
 */
function DockItem({ icon, title, onPress }: { icon: GlyphName; title: string; onPress(): void }) {
  const styles = useStyles(getStyles);
  return (
    <Pressable role="button" style={styles.dockItem} onPress={onPress}>
      <IconFont name={icon} size={24} color={WHITE} />
      <EText numberOfLines={2} style={styles.dockText}>
        {title}
      </EText>
    </Pressable>
  );
}

const WMSHomeView = observer(function WMSHomeView() {
  const store = useLocalStore<WMSHomeStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { bottom } = useInsets();
  const isFocused = useScreenFocus();
  const openCamera = useWarehouseScans();
  // The rejection is handled here, so callers need no error handling of their own. The store has
  // already cleared `loading` by then, which ends the refresh indicator.
  const load = () => store.load().catch(report);
  const { fonts, fontScaleFactor } = useTheme();
  // The store starts with an empty object, so a field that is missing counts as 0 until an answer
  // brings it. The texts stay in the order of `FIGURES`, because they are looked up by index
  // below.
  const figures = FIGURES.map(([field]) => numberUtil.toThousands(store.figures[field] ?? 0));
  // The width left for one figure's text. A window 390 wide gives 390 / 3 - 2 * 4 = 122.
  const room = useWindowDimensions().width / FIGURES.length - 2 * FIGURE_PADDING;
  // All figures go into one call and share the resulting size, so a long number does not end up
  // smaller than its neighbours. The result comes after `styles.value` in the style array and
  // therefore overrides the font size set there.
  const fontSize = figureSize(figures, room, [fonts.sizeSum, fonts.sizeAssist], fontScaleFactor);
  // Almost any other page can change a figure.
  useFocusEffect(isFocused, load);
  // `load` takes no arguments, so whatever the event carries is ignored.
  useEvent(EventBus, EventTypes.REMOTE_CONFIG_CHANGED, load);

  return (
    <View style={styles.page}>
      <NavigationHeader
        backgroundColor={HEAD_COLOR}
        statusBarStyle="light-content"
        style={styles.header}
        titleItem={
          <View style={styles.person}>
            <UserAvatar style={styles.avatar} onClick={() => master_navigate('PersonalCenter')} />
            <View style={styles.names}>
              <EText numberOfLines={1} style={styles.name}>
                {store.userStore.user?.name}
              </EText>
              <EText numberOfLines={1} style={styles.shop}>
                {store.userStore.user?.invname}
              </EText>
            </View>
          </View>
        }
        rightItem={<AppModeButton color={WHITE} />}
      />
      <ScrollView
        contentContainerStyle={styles.content}
        refreshControl={<PullControl refreshing={store.loading} onRefresh={load} />}
      >
        <View style={styles.figures}>
          {FIGURES.map(([field, text], index) => (
            <View key={field} style={styles.figure}>
              <EText disableScale numberOfLines={1} style={[styles.value, { fontSize }]}>
                {figures[index]}
              </EText>
              <EText numberOfLines={2} style={styles.label}>
                {t(text)}
              </EText>
            </View>
          ))}
        </View>
        {store.sections.map(({ title, groups }) => (
          <HomeCard key={title} title={title}>
            <HomeMenuGrid menus={groups} onPress={open} />
          </HomeCard>
        ))}
      </ScrollView>
      <View style={[styles.dock, { paddingBottom: bottom }]}>
        <DockItem icon="scan" title={t('_scan.title')} onPress={openCamera} />
        {store.dock.map((menu) => (
          <DockItem
            key={menu.menuPermissionId}
            icon={menu.iconName}
            title={menu.title}
            onPress={() => openHomeMenu(menu)}
          />
        ))}
      </View>
    </View>
  );
});

/**
 * The view gets its store with `useLocalStore`, so it has to be rendered inside this wrapper,
 * which is why only the wrapped component is exported.
 */
export const WMSHome = withLocalStore(WMSHomeView, WMSHomeStore);

/**
 * Shared by `WMSHomeView` and `DockItem`. `figure` has `flex: 1` and `figures` has no horizontal
 * padding or gap: the calculation of `room` relies on both. The bottom inset of the dock is added
 * where it is drawn, since it depends on the device.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    header: { borderBottomWidth: 0 },
    person: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    avatar: { marginLeft: 10 },
    names: { flexShrink: 1 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: WHITE },
    shop: { fontSize: fonts.sizeSm, color: WHITE },
    content: { paddingBottom: 16 },
    figures: { flexDirection: 'row', paddingVertical: 12, backgroundColor: HEAD_COLOR },
    figure: { flex: 1, alignItems: 'center', gap: 2, paddingHorizontal: FIGURE_PADDING },
    value: { fontSize: fonts.sizeSum, fontWeight: '600', color: WHITE, fontVariant: ['tabular-nums'] },
    label: { textAlign: 'center', fontSize: fonts.sizeAssist, color: WHITE },
    dock: { flexDirection: 'row', backgroundColor: DOCK_COLOR },
    dockItem: { flex: 1, minHeight: 56, alignItems: 'center', justifyContent: 'center', gap: 2, padding: 4 },
    dockText: { textAlign: 'center', fontSize: fonts.sizeSm, color: WHITE },
  });
