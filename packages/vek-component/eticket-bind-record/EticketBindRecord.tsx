import { i18n } from '@client/base/i18n/i18n';
import { send } from '@client/base/request/send';
import { customerOps } from '@client/contract/customers';
import type { ParamsOf } from '@client/contract/operation';
import { ScrollView, StyleSheet, View } from 'react-native';
import { UserAvatar } from '../controls/UserAvatar';
import { useLoaded } from '../hooks/useLoaded';
import { EmptyView } from '../list/EmptyView';
import { LoadStatus } from '../list/LoadStatus';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

export type BindRecordParams = ParamsOf<typeof customerOps.ticketBindRecords>;

export const getCustomerEticketBindRecord = (params: BindRecordParams = {}) =>
  send(customerOps.ticketBindRecords, params);

/** When a customer's chat account was linked and unlinked for electronic tickets, newest first. */
export function EticketBindRecord({ apiParams }: { apiParams?: BindRecordParams }) {
  const styles = useKitStyles(getStyles);
  const { value, error, reload } = useLoaded(
    () => getCustomerEticketBindRecord(apiParams),
    JSON.stringify(apiParams),
  );
  if (!value) return <LoadStatus error={error} onRetry={reload} />;
  const records = value.data?.rows ?? [];
  if (records.length === 0) return <EmptyView />;
  return (
    <ScrollView>
      {records.map(({ id, nickName, headImgUrl, optime, flag }) => (
        <View key={id} style={styles.row}>
          <UserAvatar uri={headImgUrl} placeholder="customer" imageStyle={styles.avatar} />
          <View style={styles.texts}>
            <EText numberOfLines={1} style={styles.name}>
              {nickName}
            </EText>
            <EText style={styles.fact}>{optime}</EText>
          </View>
          <EText style={[styles.fact, flag === 1 && styles.bound]}>
            {i18n.t(flag === 1 ? '_ticketBind.bound' : '_ticketBind.unbound')}
          </EText>
        </View>
      ))}
    </ScrollView>
  );
}

const getStyles = ({ colors, fonts, list, space }: KitTheme) =>
  StyleSheet.create({
    row: {
      minHeight: list.listHeightLg,
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.hSpacingSm,
      paddingHorizontal: space.hSpacingSm,
      marginBottom: 1,
      backgroundColor: colors.primaryBackgroundColor,
    },
    avatar: { width: 40, height: 40, borderRadius: 20 },
    texts: { flex: 1 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    bound: { color: colors.greenColor },
  });
