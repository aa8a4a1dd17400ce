import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { SectionCaption } from '@client/vek-component/layout/SectionCaption';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { PermissionColumns } from '@client/vek-component/position-edit/PermissionColumns';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { RecordPremissionsStore } from './RecordPremissionsStore';
import { showDataRightTips } from './showDataRightTips';

const Columns = observer(function Columns({ store }: { store: RecordPremissionsStore }) {
  if (!store.rows.length) return <EmptyView />;
  const openIndexes = [store.selectedIndex0, store.selectedIndex1];
  // A function has no check box, and has an arrow even before its departments have loaded.
  const columns = [store.rows, store.childRows1, store.childRows2].map((nodes, level) =>
    nodes.map(({ id, name, checked, children = [] }, index) => ({
      id,
      name,
      index,
      current: index === openIndexes[level],
      checked: level === 0 ? undefined : Boolean(checked),
      children: level === 0 || children.length > 0 ? children : undefined,
    })),
  );
  return (
    <PermissionColumns
      columns={columns}
      onClickName={({ index }, level) =>
        store.clickItem(index, level).catch(({ message }) => toast.show(message))
      }
      onCkeckedAll={({ index }, level) => store.checkItem(index, level)}
    />
  );
});

const RecordPremissions = observer(function RecordPremissions({ route }: ScreenProps<'RecordPremissions'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const store = useLocalStore<RecordPremissionsStore>();
  const buryingPointSvc = useGlobalData(BuryingPointSvc);
  const { roleId, name } = route.params;

  const load = useCallback(() => {
    store.roleId = roleId;
    return store.init();
  }, [store, roleId]);

  function save() {
    buryingPointSvc.buyingPoint('recordsRightsSaving');
    return runWithLoading(() => store.save(), {
      loading: t('loading'),
      success: t('recordSaved'),
      failure: () => toast.fail(t('saveFailedRetry')),
    });
  }

  return (
    <HeaderPage
      titleItem={t('dataPermissions')}
      rightItem={store.rows.length ? t('save') : undefined}
      onRightItemClick={save}
      onGoBack={askBeforeLeaving(store)}
    >
      <Pressable role="button" style={styles.tip} onPress={showDataRightTips}>
        <IconFont name="shuoming" size={16} color={colors.navKeyInfoColor} />
        <EText numberOfLines={2} style={styles.tipText}>{punctuate`${t('tipQusWtRecordsRights')}？`}</EText>
      </Pressable>
      {name ? <SectionCaption>{name}</SectionCaption> : null}
      <View style={styles.body}>
        <WhenLoaded load={load}>
          <Columns store={store} />
        </WhenLoaded>
      </View>
    </HeaderPage>
  );
});

export const RecordPremissionsScreen = withLocalStore(RecordPremissions, RecordPremissionsStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    tip: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.lightOrangeBackgroundColor,
    },
    tipText: { flex: 1, fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    body: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
  });
