/*
 * Edits the custom home layout on two tabs, one with the groups of functions and one with switches
 * for the fixed sections. Opening the screen makes the shared `HomeFuncSortStore` load the layout
 * and reset its editor state; edits then replace `customData`, and the observer draws the result.
 * Saving sends the layout and goes back, while leaving reloads it from the session. The store
 * outlives the screen, which is why both the start and the end of editing need that load.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SwitchRow } from '@/components/setting-rows/SettingRow';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { GroupEditor } from './GroupEditor';
import { GUIDE_STEPS, HomeFuncSortStore } from './HomeFuncSortStore';
import { isVisible, type LayoutSection, switched } from './homeLayout';

/**
 * The first entry is the section's key in the layout, which the switch uses to read and write
 * `visibleFlag`. The order here is the order of the rows.
 */
const SECTIONS: [LayoutSection, TextKey][] = [
  ['recommend', '_home.recommended'],
  ['billCards', '_home.billCards'],
  ['goodsList', '_table.saleWellTable'],
];

/** The editor of the custom home layout. */
export const HomeCustomScreen = observer(function HomeCustomScreen({
  navigation,
}: ScreenProps<'HomeCustom'>) {
  // This is the global store, not one made for the screen, so a change here is at once a change
  // for its other users.
  const store = useGlobalData(HomeFuncSortStore);
  const { t } = useTranslation();
  const pageStyles = useStyles(settingScreenStyles);
  const styles = useStyles(getStyles);
  const { customData, tabs, activeTabKey, guideStep } = store;
  // The same flag chooses the content and hides the guide and the button for a new group on the
  // other tab.
  const isOnGroups = activeTabKey === 'groups';
  const guideText = GUIDE_STEPS[guideStep];

  // An error while opening is shown in an alert. An error of the reload on leaving is only logged,
  // since the user is no longer on this screen. After a save, the reload finds the new text,
  // because `save` has put it into the session.
  useEffect(() => {
    store.startEditing().catch(alertHelper.alert);
    // The home shows the same layout, so edits that were not saved must go.
    return () => void store.load().catch((error) => kwlog(`home layout: ${error}`));
  }, [store]);

  // Goes back only after a successful save. If the request fails, the screen stays open with its
  // edits, though groups without functions are already gone, because the store drops them before
  // sending.
  async function save() {
    const { ok } = await runWithLoading(() => store.save(), { success: t('saveSuccess') });
    if (ok) navigation.goBack();
  }

  // Changes the layout in the store only; it still has to be saved to last.
  function reset() {
    store.resetCustomData();
    toast.show(t('standardLayoutRestored'));
  }

  // The active tab is found by its key, so `startEditing` can return to the first one. The guide
  // counts from 1: with three steps, `guideStep` 0 reads `1/3` and 2 reads `3/3`, where the button
  // text changes and the next press closes the guide. A section switch copies `customData` and
  // replaces one part, because the store observes only the replacement of the object.
  return (
    <View style={pageStyles.page}>
      <NavigationHeader
        titleItem={store.title}
        onGoBack={askBeforeLeaving(store)}
        rightItem={t('reset')}
        onRightItemClick={reset}
      />
      <TabsView
        items={tabs.map(({ key, text }) => ({ key, item: { title: t(text) } }))}
        activeItemIndex={tabs.findIndex(({ key }) => key === activeTabKey)}
        onTabItemClick={(_, { key }) => store.setActiveTabKey(String(key))}
      />
      {store.guideVisible && isOnGroups && (
        <View style={styles.guide}>
          <EText
            style={styles.tip}
          >{`${guideStep + 1}/${GUIDE_STEPS.length}  ${guideText ? t(guideText) : ''}`}</EText>
          <Button
            kind="word"
            text={t(guideStep < GUIDE_STEPS.length - 1 ? '_print.setUp.next' : 'Iknow')}
            onPress={() => store.nextGuideStep()}
          />
        </View>
      )}
      <ScrollView
        scrollEnabled={store.scrollEnabled}
        contentContainerStyle={[pageStyles.column, styles.content]}
      >
        {isOnGroups ? (
          store.groups.map((group, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: groups have no ids, and their names may repeat
            <GroupEditor key={index} store={store} group={group} index={index} />
          ))
        ) : (
          <SettingCard>
            {SECTIONS.map(([section, text]) => (
              <SwitchRow
                key={section}
                label={t(text)}
                isOn={isVisible(customData[section])}
                onChange={(isOn) => store.change({ ...customData, [section]: switched(isOn) })}
              />
            ))}
          </SettingCard>
        )}
        {isOnGroups && (
          <Button text={t('_home.addGroup')} style={styles.addGroup} onPress={() => store.addCustomGroup()} />
        )}
      </ScrollView>
      <FootBar underForm>
        <Button kind="main" text={t('save')} onPress={save} />
      </FootBar>
    </View>
  );
});

/**
 * `tip` takes the width that is left, which keeps the guide's button at the end of the row.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    content: { paddingBottom: space.hSpacingSm },
    addGroup: { marginTop: space.hSpacingSm, marginHorizontal: space.hSpacingSm },
    guide: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingVertical: 4,
      paddingLeft: space.hSpacingSm,
      backgroundColor: colors.lightOrangeBackgColor,
    },
    tip: { flex: 1, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
  });
