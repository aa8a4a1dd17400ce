/*
 * Shows the user's avatar, warehouse and name in a row for a header. The avatar opens the personal
 * page, while a press on the texts starts `switchWarehouse`. The user and the list of warehouses
 * come from the global `UserStore`, so as an observer the title follows their changes. What
 * happens after a switch is left to the parent through `onSwitched`.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { switchWarehouse } from '@/components/switch-shop/showSwitchShop';
import { UserAvatar } from '@/components/user-avatar/UserAvatar';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { UserStore } from '@/core/session/UserStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** Who works where, in the home's header. The warehouse can be switched if the user has several. */
export const WarehouseTitle = observer(function WarehouseTitle({ onSwitched }: { onSwitched(): void }) {
  const { user, basicDictModel } = useGlobalData(UserStore);
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // A missing list counts as empty. With one warehouse or none, the texts are not a button, cannot
  // be pressed and show no transfer icon.
  const canSwitch = (basicDictModel.invbyuser ?? []).length > 1;
  return (
    <View style={styles.row}>
      <UserAvatar style={styles.avatar} onClick={() => master_navigate('VAVUzo_PersonalCenter')} />
      <Pressable
        role={canSwitch ? 'button' : undefined}
        disabled={!canSwitch}
        style={styles.texts}
        onPress={() => switchWarehouse(onSwitched)}
      >
        <View style={styles.warehouse}>
          <EText numberOfLines={1} style={styles.name}>
            {user?.invname}
          </EText>
          {canSwitch && <IconFont name="transfer" size={16} color={colors.navKeyInfoColor} />}
        </View>
        <EText numberOfLines={1} style={styles.user}>
          {user?.name}
        </EText>
      </Pressable>
    </View>
  );
});

/**
 * `flexShrink` lets long names be cut off within the row instead of pushing out the icon. The
 * minimum height keeps the area for pressing large enough even with small text.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    avatar: { marginLeft: 10 },
    texts: { flexShrink: 1, minHeight: 44, justifyContent: 'center' },
    warehouse: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    name: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    user: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
  });
