/*
 * Lists the entries of `invbyuser`, narrowed by a search text, and moves the user to the one
 * pressed. A press goes through `choose`, which runs `moveToShop` under a loading indicator, then
 * reports success and closes. A failed move leaves the list open for another try. The entry whose
 * id matches the user's `invid` counts as the current one, and pressing it just closes the list.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { containsText } from '@client/base/util/containsText';
import { sameId } from '@client/base/util/sameId';
import type { ShopEntry } from '@client/contract/session';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { SearchInput } from '@client/vek-component/list/SearchInput';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { UserStore } from '@/core/session/UserStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { moveToShop } from './moveToShop';

export interface SwitchShopProps {
  /**
   * Changes only the heading. Both values list the same entries, without a filter by kind.
   */
  type?: 'shop' | 'warehouse';
  showSearchText?: boolean;
  /**
   * Called after a completed move and before `onClose`, but not when the current entry is pressed.
   */
  onSwitchSuccess?(): void;
  /**
   * Must take the component off the screen, since it doesn't hide itself. It is called by the
   * close button, after a successful move and on a press of the current entry.
   */
  onClose(): void;
}

/** The shops and warehouses that the user may work in. Open it with `switchShop` or `switchWarehouse`. */
export const SwitchShop = observer(function SwitchShop(props: SwitchShopProps) {
  const { type = 'shop', showSearchText, onSwitchSuccess, onClose } = props;
  const { user, basicDictModel } = useGlobalData(UserStore);
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // Local to this mounted instance, so a newly opened list starts unfiltered.
  const [searchText, setSearchText] = useState('');
  // Computed on each render, so it follows both the typed text and the store. A null or undefined
  // `invbyuser` becomes an empty list, and `EmptyView` is shown.
  const shops = (basicDictModel.invbyuser ?? []).filter(({ name }) => containsText(name, searchText));
  // Decides the check mark, the bold name and the `aria-checked` state, as well as whether a press
  // has to move the user at all.
  const isCurrent = ({ id }: ShopEntry) => sameId(id, user?.invid);

  // With `invid` 7, a press on entry 9 runs `moveToShop(9)`, then `onSwitchSuccess`, then
  // `onClose`. A press on entry 7 skips straight to `onClose`.
  async function choose(shop: ShopEntry) {
    if (!isCurrent(shop)) {
      // `moveToShop` resolves only after the required data, the parameters and the goods have been
      // awaited, so whatever follows here can rely on the new shop's data. The outcome is read
      // from `ok`.
      const { ok } = await runWithLoading(() => moveToShop(shop.id), { success: t('switchSuccess') });
      if (!ok) return;
      // Comes before closing, so an exception thrown here would leave the list open.
      onSwitchSuccess?.();
    }
    onClose();
  }

  // The cancel button beside the search field clears the text and doesn't close the list.
  // `keyboardShouldPersistTaps` lets the first press on a row choose it while the keyboard is
  // open. Otherwise that press would only dismiss the keyboard.
  return (
    <View style={styles.view}>
      <View style={styles.panel}>
        <EText role="heading" style={styles.title}>
          {t(type === 'warehouse' ? '_warehouse.switch' : '_shop.switch')}
        </EText>
        {showSearchText && (
          <View style={styles.search}>
            <SearchInput value={searchText} onChange={setSearchText} style={styles.field} />
            {searchText !== '' && (
              <Pressable role="button" style={styles.cancel} onPress={() => setSearchText('')}>
                <EText style={styles.cancelText}>{t('cancel')}</EText>
              </Pressable>
            )}
          </View>
        )}
        <FlatList
          data={shops}
          keyExtractor={({ id }) => String(id)}
          keyboardShouldPersistTaps="handled"
          ListEmptyComponent={<EmptyView />}
          renderItem={({ item }) => (
            <Pressable
              role="radio"
              aria-checked={isCurrent(item)}
              style={({ pressed }) => [styles.row, pressed && styles.pressed]}
              onPress={() => choose(item)}
            >
              <EText style={[styles.name, isCurrent(item) && styles.current]}>{item.name}</EText>
              {isCurrent(item) && <IconFont name="check" size={20} color={colors.navKeyInfoColor} />}
            </Pressable>
          )}
        />
      </View>
      <Pressable role="button" aria-label={t('close')} style={styles.close} onPress={onClose}>
        <IconFont name="close" size={28} color={colors.depthBgInfoColor} />
      </Pressable>
    </View>
  );
});

/**
 * `flexShrink` on both `view` and `panel` lets the panel become lower than its 440 in a low
 * window, which leaves room for the close button under it. The name takes the free width of a row
 * and so pushes the check mark to the end.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    view: { alignItems: 'center', gap: 16, flexShrink: 1 },
    panel: {
      width: 320,
      maxHeight: 440,
      flexShrink: 1,
      paddingBottom: 8,
      borderRadius: radius.radiusModal,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: {
      padding: space.hSpacingMd,
      textAlign: 'center',
      fontSize: fonts.sizeHeading,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    search: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: space.hSpacingSm },
    field: { flex: 1 },
    cancel: { minHeight: 44, justifyContent: 'center', paddingLeft: 12 },
    cancelText: { fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
    row: {
      minHeight: 50,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      marginHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
    },
    pressed: { opacity: 0.6 },
    name: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    current: { fontWeight: '600', color: colors.navKeyInfoColor },
    close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  });
