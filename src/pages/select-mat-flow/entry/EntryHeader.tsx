/*
 * Builds the header of the entry page: cancel and edit on the left, the actions on the quantities
 * on the right. `actionsOf` decides which actions the active tab has, and both the list of header
 * words and the buttons are made from it, so the two agree. `EntryActions` is exported and can be
 * drawn without the header, in which case it may get no `headerWords`.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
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
  // Decides both whether the edit word is drawn and whether it is listed in `headerWords`. The two
  // places must stay in step.
  const mayEdit = store.permissionSvc.hasPermission(permissionMap.goodsManage.edit.id);
  // Holds the words of both sides, and each `HeaderWord` gets the whole list. On the first tab
  // with the edit right that makes four: cancel, edit, switchView and clear.
  const headerWords = [
    t('cancel'),
    ...(mayEdit ? [t('edit')] : []),
    ...actionsOf(store).map((key) => t(key)),
  ];
  return (
    <NavigationHeader
      titleItem={t('_goods.goodsChoose')}
      // The back key or gesture. "Cancel" drops the quantities.
      onGoBack={askBeforeLeaving(store)}
      leftItem={
        <View style={styles.words}>
          <HeaderWord
            text={t('cancel')}
            headerWords={headerWords}
            style={styles.cancel}
            onPress={() => navigation.canGoBack() && navigation.goBack()}
          />
          {mayEdit && (
            <HeaderWord
              text={t('edit')}
              headerWords={headerWords}
              style={styles.edit}
              onPress={() => navigation.push('GoodsForm', { id: store.selectedSPUId })}
            />
          )}
        </View>
      }
      rightItemHidden={store.routeParam.onlyShowInv}
      rightItem={<EntryActions store={store} headerWords={headerWords} />}
    />
  );
});

/**
 * Only the first tab, index 0, can switch its view. `as const` keeps the keys as literal types, so
 * that `run[key]` type-checks and a key without a handler is a compile error.
 */
const actionsOf = ({ activeItemIndex }: SelectMatDetailStore) =>
  activeItemIndex === 0 ? (['switchView', 'clear'] as const) : (['clear'] as const);

interface EntryActionsProps {
  store: SelectMatDetailStore;
  headerWords?: readonly string[];
}

/** Switches between one colour and all colours, and empties the quantities. */
export const EntryActions = observer(function EntryActions({ store, headerWords }: EntryActionsProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // `clear` does nothing while a confirm is running, so the quantities are not emptied under it.
  const run = {
    switchView: () => store.chgSwitchShowMode(),
    clear: () => store.isConfirming || store.clearAll(),
  };
  return (
    <View style={styles.words}>
      {actionsOf(store).map((key) => (
        <HeaderWord key={key} text={t(key)} headerWords={headerWords} onPress={run[key]} />
      ))}
    </View>
  );
});

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    words: { flexDirection: 'row' },
    cancel: { color: colors.dangerColor },
    edit: { color: colors.blueColor },
  });
