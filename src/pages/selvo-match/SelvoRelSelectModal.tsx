/*
 * Shows the picker in which a partner's line is related to an own style or SKU. An
 * `OwnGoodsSearch`, made once per opened sheet, supplies the rows and reacts to the search text,
 * while the store does the relating and opens what follows. A row with colour and size is
 * confirmed and related here; a row that is only a style leads on to the colour sheet.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { SearchInput } from '@client/vek-component/list/SearchInput';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { OwnGoodsSearch } from './OwnGoodsSearch';
import { PartnerLine } from './PartnerLine';
import type { PickerRow } from './pickerRows';
import type { RelSelectProps, SelvoMatchStore } from './SelvoMatchStore';

export interface SelvoRelSelectModalProps extends RelSelectProps {
  /**
   * Passed in rather than resolved, so the picker works on the match from which it was opened.
   */
  store: SelvoMatchStore;
  onClose(): void;
}

/** The own colours and sizes that may stand for a partner's. */
export const SelvoRelSelectModal = observer(function SelvoRelSelectModal(props: SelvoRelSelectModalProps) {
  const { store, detail, mode, onClose } = props;
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  // Decides whether the header offers to create a style.
  const canCreateGoods = useGlobalData(PermissionSvc).hasPermission(permissionMap.goodsManage.add.id);
  // The initialiser runs on the first render only, so typed text and loaded pages survive later
  // renders. A changed `detail` or `mode` would not reach the search.
  const [search] = useState(() => new OwnGoodsSearch(store, { detail, mode }));

  // Handles both kinds of row. Only a SKU is related directly, because a style alone does not say
  // which colour and size is meant.
  async function press(row: PickerRow) {
    const { styleId, code, name } = row;
    // Needs no question first, as nothing is related yet. The store hides this sheet itself before
    // it shows the next, so `onClose` is not called.
    if (row.kind === 'style')
      return store.matchColorForCandidateStyle(detail, { styleId, styleCode: code, styleName: name });
    const { colorSid, sizeSid, colorName: color, sizeName: size } = row;
    // Declining leaves the picker open with its results, ready for another choice.
    if (!(await askToConfirm(t('selvoConfirmRelateMsg', { code, name, color, size })))) return;
    // After "error" the picker stays as well, so the user can try again or take another row.
    const result = await store.confirmRelate(detail, styleId, colorSid, sizeSid);
    // While a colour is pending, the sheet for it has already replaced this one.
    if (result === 'matched') onClose();
  }

  return (
    <TallSheet
      title={t('selvoPickerTitle')}
      leftNode={
        canCreateGoods && (
          <HeaderWord
            text={t('selvoActionCreateGoods')}
            onPress={() => store.createGoodsFromPicker({ detail, mode })}
          />
        )
      }
      onClose={onClose}
    >
      <PartnerLine detail={detail} />
      <SearchInput
        placeholder={t('_goodsList.searchHint')}
        value={search.searchKey}
        style={styles.search}
        onChange={(text) => search.setSearchKey(text)}
      />
      <RefreshList
        initFetch
        data={search.list}
        pagination={search.pagination}
        keyExtractor={({ key }) => key}
        keyboardShouldPersistTaps="handled"
        ListEmptyComponent={<EmptyView emptyViewType="SEARCH" />}
        renderItem={({ item }) => <GoodsOption row={item} onPress={() => press(item)} />}
      />
      <EText style={styles.tip}>{t('selvoPickerTip')}</EText>
    </TallSheet>
  );
});

/**
 * The picture lies outside the pressable part, so touching it does not choose the row. It is
 * disabled when the goods have no file. A style row has no colour or size to show and repeats its
 * code on the second line.
 */
function GoodsOption({ row, onPress }: { row: PickerRow; onPress(): void }) {
  const styles = useStyles(getStyles);
  const { code, name, fileid } = row;
  return (
    <View style={styles.row}>
      <ImageView mode="modal" disabled={!fileid} docIDs={fileid} style={styles.picture} />
      <Pressable role="button" style={styles.texts} onPress={onPress}>
        <EText numberOfLines={1} style={styles.name}>
          {joinTexts([code, name])}
        </EText>
        <EText numberOfLines={1} style={styles.sku}>
          {row.kind === 'sku' ? joinTexts([row.colorName, row.sizeName], ' / ') : code}
        </EText>
      </Pressable>
    </View>
  );
}

/**
 * Used by the sheet and by its rows. The texts have the same minimum height as the row, so the
 * area that reacts to a press fills its height.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    search: { marginHorizontal: space.hSpacingSm, marginBottom: 8 },
    row: {
      minHeight: 60,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    picture: { width: 44, height: 44, borderRadius: radius.radiusSm },
    texts: { flex: 1, minHeight: 60, justifyContent: 'center', gap: 4 },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    sku: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    tip: {
      padding: 8,
      textAlign: 'center',
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
  });
