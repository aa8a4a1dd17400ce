/*
 * Lists the staff rows returned for the session's `epid` and opens the edit page for one of them
 * or for a new entry. The rows are fetched when the page gains focus, kept in local state and
 * drawn by a FlatList. The edit permission decides both whether the header offers to add staff and
 * whether a row reacts to a press, so without it the page is a plain list.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { formatPhone } from '@client/base/util/appUtils';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { FlatList, Pressable, StyleSheet } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { SellerApi } from '@/core/api/SellerApi';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { AuthorisedStaff } from './BindStaffStore';
import { STAFF_EDIT } from './staffEdit';

/** The staff of the session's account set for whom mobile numbers can be authorised. */
export function SellerAuthListScreen({ navigation }: ScreenProps<'SellerAuthList'>) {
  const sellerApi = useGlobalData(SellerApi);
  const { epid } = useGlobalData(UserStore);
  const canEdit = useGlobalData(PermissionSvc).hasPermission(STAFF_EDIT);
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Stays `undefined` until an answer arrives, and an answer without rows becomes `[]`. The list
  // relies on the difference: it shows its empty view only for a known empty result, and nothing
  // while the result is unknown.
  const [staff, setStaff] = useState<AuthorisedStaff[]>();

  // Focus triggers the load so that rows changed on the edit page are fetched again on return. The
  // callback must stay memoised: an inline function would be new on each render, and every
  // `setStaff` would then cause another request.
  useFocusEffect(
    useCallback(() => {
      sellerApi
        .getSellerAuthListData({ epid: String(epid) })
        .then(({ data }) => setStaff(data?.rows ?? []), alertHelper.alert);
    }, [sellerApi, epid]),
  );
  // Without an `id` the edit page is opened for a new entry. The header calls this through an
  // arrow function, so that no argument of its handler can arrive as an `id`.
  const edit = (id?: string) => navigation.navigate('SellerAuthAdd', { id, epid: String(epid) });

  return (
    <HeaderPage
      titleItem={t('_login.staff')}
      rightItem={canEdit ? t('addStaff') : undefined}
      onRightItemClick={() => edit()}
    >
      <FlatList
        data={staff}
        keyExtractor={({ id }) => id}
        contentContainerStyle={styles.column}
        ListEmptyComponent={staff ? <EmptyView /> : null}
        renderItem={({ item: { id, name, mobile } }) => (
          <Pressable role="button" disabled={!canEdit} style={styles.row} onPress={() => edit(id)}>
            <EText style={styles.name}>{name}</EText>
            <EText style={styles.mobile}>{formatPhone(mobile)}</EText>
          </Pressable>
        )}
      />
    </HeaderPage>
  );
}

const getStyles = ({ colors, fonts, list, space }: Theme) =>
  StyleSheet.create({
    column: pageColumn,
    row: {
      minHeight: list.listHeightMd,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    name: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    mobile: {
      fontSize: fonts.sizeAssist,
      fontVariant: ['tabular-nums'],
      color: colors.secondaryInfoColor,
    },
  });
