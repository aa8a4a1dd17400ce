/*
 * Shows the search field in the navigation header and turns its events into searches of the goods
 * list. Typing goes to the flow, which waits for a pause before it loads, whereas clearing the
 * text reloads at once. The flow's parameters decide on the arrow, the safe area and the button
 * for a new style.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { useTheme } from '@/theme/useTheme';
import type { SelectMatsFlow } from './SelectMatsFlow';
import { clearSearchText, handleSearchTypeChange } from './searchText';

/** The back arrow, the search field and the button that creates a style. */
export const GoodsListHeader = observer(function GoodsListHeader({ flow }: { flow: SelectMatsFlow }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // The field is uncontrolled, so the helpers get its handle besides the store; changing the store
  // alone could leave the old text on screen.
  const { store, searchInput } = flow;
  const { isRFIDCheck } = flow.params;
  // An embedded list leaves going back to its host. An RFID check gets the arrow even there, and
  // it calls flow.close, which hides the modal when the list is embedded.
  const hasArrow = isRFIDCheck || !flow.isEmbedded;
  // Choosing goods for another purpose offers no new style, whatever the user's permissions.
  const mayAdd =
    !flow.isChoosing &&
    store.appStore.isVEK &&
    store.permissionSvc.hasPermission(permissionMap.goodsManage.add.id);

  function changeSearchType(index: number) {
    // Read before the helper runs, as that gets both the store and the field. Without a text,
    // another search type finds the same goods, so the reload is skipped.
    const hadText = store.searchText !== '';
    handleSearchTypeChange(store, searchInput.current, index);
    if (hadText) flow.refresh();
  }

  return (
    <NavigationHeader
      backgroundColor={colors.primaryBackgroundColor}
      edges={flow.isEmbedded ? [] : undefined}
      leftItemHidden={!hasArrow}
      alwaysShowBackItem={isRFIDCheck}
      needHomeBackItem={false}
      onGoBack={isRFIDCheck ? () => flow.close() : undefined}
      rightItem={mayAdd ? t('add').trim() : undefined}
      onRightItemClick={() => flow.onAddNewMat()}
      titleItem={
        <ListSearchBar
          ref={searchInput}
          uncontrolled
          filterHidden
          // Outside bills, the scanned number of a style finds it.
          codesLeaveField={flow.takesCodes || flow.isInPane}
          testID="goods-search"
          value={store.searchText}
          placeholder={store.searchPlaceHolder}
          isInitShowKbd={store.userStore.isAutoShowKbdOnBilling && !flow.isTablet}
          keyboardType={store.userStore.usesFullKeyboardForGoods ? 'default' : 'numeric'}
          contanierStyle={[styles.search, mayAdd && styles.beforeButton]}
          filterTypeProps={{
            selectedIndex: store.searchTypeIndex,
            options: store.searchTypeOptions,
            onSelect: changeSearchType,
          }}
          onChangeText={(text) => flow.onSearchTextChange(text)}
          clearContent={() => {
            // The refresh also ends a search pause that is still running: clearing the field 100
            // ms after the last key cancels the timer of 300 ms, and the list loads once instead
            // of twice.
            clearSearchText(store, searchInput.current);
            flow.refresh();
          }}
        />
      }
    />
  );
});

const styles = StyleSheet.create({
  search: { minHeight: 44 },
  beforeButton: { paddingRight: 0 },
});
