/*
 * Renders the body of a role editor: a tab strip, the sections of the active tab and a save button
 * below them. The tab index, the load state of each section and the edits live in the store, so
 * this view keeps only its measured width. Each section is wrapped in `Part`, which shows its
 * content once the store reports it as loaded and otherwise a status with a retry for that section
 * alone. Saving goes through `saveAll` for the whole role, whichever tab is open.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { useInsets } from '@client/base/window/useInsets';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { observer } from 'mobx-react-lite';
import type { PropsWithChildren } from 'react';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ActionButton } from '../controls/ActionButton';
import { SectionCaption } from '../layout/SectionCaption';
import { LoadStatus } from '../list/LoadStatus';
import { TabsView } from '../tabs/TabsView';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import type { PositionEditStore, RolePart } from './PositionEditStore';
import { CloudBillPermissionView, MenuPermissionView, NotificationPermissionView } from './permissionViews';
import { RoleParamsView, SensitiveColumnsView, type SensitiveColumnsViewProps } from './roleDataViews';

const { t } = i18n;

interface PositionEditViewProps extends Pick<SensitiveColumnsViewProps, 'standardPrices'> {
  /** The page calls its `setRole` and `loadAll`. */
  store: PositionEditStore;
  /**
   * Called only after a save that ended with `ok`; after a failed one the editor stays as it is.
   */
  onSaved?(): void;
}

/** The role editor below a page's header: three tabs and the save button. */
export const PositionEditView = observer(function PositionEditView({
  store,
  standardPrices,
  onSaved,
}: PositionEditViewProps) {
  const styles = useKitStyles(getStyles);
  // Added as padding below the save button, so that the system's bottom area does not cover it.
  const { bottom } = useInsets();
  // Undefined until the first layout. The tabs then share the width equally: 360 gives three tabs
  // of 120.
  const [width, setWidth] = useState<number>();
  // The order matters: the body below compares `tabIndex` with these positions, 0 and 1 for the
  // two tabs that need the menu tree and 2 for the data tab.
  const titles = [t('_role.functions'), t('_role.services'), t('_role.data')];
  const { tabIndex } = store;

  // Reached only once the menu tree is loaded, because the button is disabled until then. The
  // other sections do not hold it back, so `saveAll` can run while one of them is still loading or
  // has failed.
  async function save() {
    const { ok } = await runWithLoading(() => store.saveAll(), { success: t('saved') });
    if (ok) onSaved?.();
  }

  return (
    <View
      style={[styles.page, { paddingBottom: bottom }]}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      <TabsView
        animated={false}
        items={titles.map((title, key) => ({ key, item: { title } }))}
        itemWidths={titles.map(() => width && width / titles.length)}
        activeItemIndex={tabIndex}
        containerStyle={styles.tabs}
        onTabItemClick={(index) => store.setTabIndex(index)}
      />
      <View style={styles.body}>
        {/* The other two trees start loading after the menu tree, so its failure is theirs too. */}
        {tabIndex < 2 && (
          <Part store={store} part="menu" load={() => store.loadPermissions()}>
            {tabIndex === 0 ? (
              <MenuPermissionView store={store} />
            ) : (
              <>
                <Part
                  store={store}
                  part="notify"
                  caption={t('_role.notifications')}
                  load={() => store.loadNotifyPermission()}
                >
                  <NotificationPermissionView store={store} />
                </Part>
                <Part
                  store={store}
                  part="cloudBill"
                  caption={t('cloud_bill')}
                  load={() => store.loadCloudBillPermission()}
                >
                  <CloudBillPermissionView store={store} />
                </Part>
              </>
            )}
          </Part>
        )}
        {tabIndex === 2 && (
          <ScrollView contentContainerStyle={styles.column}>
            <Part
              store={store}
              part="columns"
              caption={t('_role.columns')}
              load={() => store.loadRoleColumnConfig()}
            >
              <SensitiveColumnsView store={store} standardPrices={standardPrices} />
            </Part>
            <Part store={store} part="params" caption={t('_role.params')} load={() => store.loadRoleParam()}>
              <RoleParamsView store={store} />
            </Part>
          </ScrollView>
        )}
      </View>
      <View style={[styles.column, styles.foot]}>
        <ActionButton size="large" title={t('save')} disabled={!store.isLoaded('menu')} onPress={save} />
      </View>
    </View>
  );
});

interface PartProps {
  /**
   * Read inside the observer, so a section switches from status to content by itself when its load
   * ends.
   */
  store: PositionEditStore;
  /**
   * Selects the entry in both `isLoaded` and `failures`, so it has to name the same section that
   * `load` fetches.
   */
  part: RolePart;
  /**
   * Stays visible while the section loads or has failed, so the user can tell which one a retry
   * belongs to.
   */
  caption?: string;
  /**
   * Runs on a retry only; mounting a `Part` does not start a load.
   */
  load(): Promise<void>;
}

/**
 * Parts can be nested: on the services tab the two inner ones mount only when the menu part is
 * loaded, so until then a single status stands for both.
 */
const Part = observer(function Part({ store, part, caption, load, children }: PropsWithChildren<PartProps>) {
  // A failure is shown from `failures`.
  const retry = () => load().catch(() => {});
  // With neither a loaded part nor a recorded failure, `error` is undefined and the status is
  // shown without an error.
  return (
    <>
      {caption && <SectionCaption>{caption}</SectionCaption>}
      {store.isLoaded(part) ? children : <LoadStatus error={store.failures[part]} onRetry={retry} />}
    </>
  );
});

/**
 * `body` takes the height that the tabs and the foot leave, which keeps the save button at the
 * bottom however short the content is.
 */
const getStyles = ({ colors, space }: KitTheme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    tabs: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.divideLineColor },
    body: { flex: 1, overflow: 'hidden' },
    column: pageColumn,
    foot: { paddingVertical: 6, paddingHorizontal: space.hSpacingSm },
  });
