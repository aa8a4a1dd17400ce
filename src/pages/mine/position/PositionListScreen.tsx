/*
 * Lists the positions, with a search by name, to users who hold the right to edit staff. The list
 * is loaded into a store local to this screen, and the search filters it on the device without a
 * new request. Each row opens one of two pages, the position's editor or its data permissions,
 * under a key that names both page and position. In a split view the key of the open page comes
 * back to the rows, and the matching one is highlighted.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { containsText } from '@client/base/util/containsText';
import { permissionMap } from '@client/contract/permissions';
import type { RoleEntry } from '@client/contract/session';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback, useState } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { NoPermissionView } from '@/components/no-permission/NoPermissionView';
import { withReportSplit } from '@/components/split-view/reportSplit';
import { getSplitStyles } from '@/components/split-view/splitStyles';
import { useOpenRowDetail } from '@/components/split-view/useOpenRowDetail';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { RowBody } from '@/components/table-list-cell/RowBody';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PositionStore } from './PositionStore';

/**
 * One row with two separate touch areas: the body opens the editor and the text at the end opens
 * the data permissions.
 */
function PositionRow({ position: { id, name } }: { position: RoleEntry }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const splitStyles = useStyles(getSplitStyles);
  const open = useOpenRowDetail();
  // With no page open the key falls back to an empty text, which equals neither key of a row, so
  // no row is highlighted.
  const { selectedKey = '' } = useSplitPane();
  // Position 12 gets "edit 12" and "data 12". The two pages of one position thus have different
  // keys, and both still lead back to the same row.
  const keys = { edit: `edit ${id}`, data: `data ${id}` };
  const isOpen = Object.values(keys).includes(selectedKey);
  return (
    <View style={[styles.row, isOpen && splitStyles.splitSelectedSwipeContent]}>
      <RowBody style={styles.body} onPress={() => open('PositionEdit', { id, name }, keys.edit)}>
        <EText numberOfLines={1} style={styles.name}>
          {name}
        </EText>
        <EText style={styles.fact}>{t('_role.title')}</EText>
      </RowBody>
      <Pressable
        role="button"
        aria-label={punctuate`${name}：${t('dataPermissions')}`}
        style={styles.action}
        onPress={() => open('RecordPremissions', { roleId: id, name }, keys.data)}
      >
        <EText style={styles.actionText}>{t('dataPermissions')}</EText>
      </Pressable>
    </View>
  );
}

/**
 * Mounted only for users with the right, so that nobody else triggers the request for the list.
 */
const Positions = observer(function Positions() {
  const { t } = useTranslation();
  const store = useLocalStore<PositionStore>();
  // Stays the same function while the store does. Each typed letter renders this component again,
  // and without useCallback WhenLoaded would get a new load function every time.
  const load = useCallback(() => store.getPositionListData(), [store]);
  const [searchText, setSearchText] = useState('');
  // Outer spaces do not count: " sales " looks for "sales". Spaces alone are no search, so an
  // empty list then says that there is no data instead of that nothing was found.
  const sought = searchText.trim();
  return (
    <>
      <ListSearchBar
        filterHidden
        value={searchText}
        placeholder={t('jobRole')}
        onChangeText={setSearchText}
      />
      <DividerLineH />
      <WhenLoaded load={load}>
        <FlatList
          keyboardShouldPersistTaps="handled"
          data={store.PositionList.filter(({ name }) => containsText(name, sought))}
          keyExtractor={({ id }) => String(id)}
          renderItem={({ item }) => <PositionRow position={item} />}
          ListEmptyComponent={<EmptyView emptyViewType={sought ? 'SEARCH' : 'NODATA'} />}
        />
      </WhenLoaded>
    </>
  );
});

const PositionList = observer(function PositionList() {
  const { t } = useTranslation();
  // The right asked for is the one to edit staff, the same that the editor's store keeps users
  // from taking from themselves.
  const mayEdit = useGlobalData(PermissionSvc).hasPermission(permissionMap.basicMessage.staff.edit.id);
  return (
    <HeaderPage titleItem={t('_position.title')}>{mayEdit ? <Positions /> : <NoPermissionView />}</HeaderPage>
  );
});

/**
 * The inner wrapper provides the PositionStore that Positions reads through useLocalStore, and the
 * outer one puts the whole list into the split view.
 */
export const PositionListScreen = withReportSplit(withLocalStore(PositionList, PositionStore));

/**
 * The action takes at most half of the row, so a long translation cannot push out the name, which
 * fills what is left.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 60,
      flexDirection: 'row',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    body: { flex: 1, justifyContent: 'center', gap: 2, paddingVertical: 8, paddingLeft: space.hSpacingSm },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    action: { maxWidth: '50%', justifyContent: 'center', paddingHorizontal: space.hSpacingSm },
    actionText: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor, textAlign: 'right' },
  });
