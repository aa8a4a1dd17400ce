import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { Navigation } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SelectMatDetailStore } from '../detail/SelectMatDetailStore';

interface EntryHeaderProps {
  store: SelectMatDetailStore;
  navigation: Navigation;
}

export const EntryHeader = observer(function EntryHeader({ store, navigation }: EntryHeaderProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <NavigationHeader
      titleItem={t('_goods.goodsChoose')}
      leftItem={
        <View style={styles.words}>
          <HeaderWord
            text={t('cancel')}
            style={styles.cancel}
            onPress={() => navigation.canGoBack() && navigation.goBack()}
          />
          {store.permissionSvc.hasPermission(permissionMap.goodsManage.edit.id) && (
            <HeaderWord
              text={t('edit')}
              style={styles.edit}
              onPress={() => navigation.push('GoodsForm', { id: store.selectedSPUId })}
            />
          )}
        </View>
      }
      rightItemHidden={store.routeParam.onlyShowInv}
      rightItem={<EntryActions store={store} />}
    />
  );
});

/** Switches between one colour and all colours, and empties the quantities. */
export const EntryActions = observer(function EntryActions({ store }: Pick<EntryHeaderProps, 'store'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View style={styles.words}>
      {store.activeItemIndex === 0 && (
        <HeaderWord text={t('switch')} onPress={() => store.chgSwitchShowMode()} />
      )}
      <HeaderWord text={t('clear')} onPress={() => store.isConfirming || store.clearAll()} />
    </View>
  );
});

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    words: { flexDirection: 'row' },
    cancel: { color: colors.dangerColor },
    edit: { color: colors.blueColor },
  });
