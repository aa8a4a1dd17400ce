import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { RecycledList } from '@client/vek-component/list/RecycledList';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ImageViewWithoutNavgation } from '@/components/image-view/ImageView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { Amount } from '../../lines/billLine';
import { showsMoney } from '../../widgets/goods/SkuListCell';
import { BatchValueDialog } from './BatchValueDialog';
import type { BatchAction } from './batchActions';
import { type BatchParams, type BatchRow, ModifyPriceModalStore } from './ModifyPriceModalStore';

const BatchSheet = observer(function BatchSheet(props: BatchParams & { onClose(): void }) {
  const { billFormStore, modifyType, onClose } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { height } = useWindowDimensions();
  const store = useLocalStore<ModifyPriceModalStore>();
  useLayoutEffect(() => {
    store.setParams({ billFormStore, modifyType });
    store.copySpuList(billFormStore.spus);
  }, [store, billFormStore, modifyType]);

  function handleClickBottomBtn(action: BatchAction) {
    if (!store.checkedSpuTypeCount) return toast.show(t('selectOne', { name: t('goods') }));
    store.setActiveKey(store.directionsOf(action.actionType)?.[0]?.key ?? '');
    const dialog = modalPortal.show(
      <BatchValueDialog store={store} action={action} onClose={() => dialog.hide()} />,
      {
        maskClosable: false,
      },
    );
  }

  function confirm() {
    store.passValue();
    onClose();
  }

  const titles = {
    modifyDiscount: t('changeDiscounts'),
    modifyPrice: t('changePrices'),
    modifyNum: t('changeQuantities'),
  };
  return (
    <ModalWrap
      title={titles[modifyType]}
      showMenuSeparate={false}
      style={{ height: 0.8 * height }}
      leftNode={<HeaderWord text={t('cancelButton')} style={styles.cancel} onPress={onClose} />}
      rightNode={<HeaderWord text={t('confirmButton')} testID="batch_confirm" onPress={confirm} />}
    >
      <ListSearchBar
        filterHidden
        codesLeaveField
        value={store.searchKey}
        placeholder={t('styleNoOrName')}
        onChangeText={(text) => store.setSearchKey(text)}
      />
      <View style={styles.grow}>
        <RecycledList
          data={store.list}
          keyExtractor={({ group }) => String(group.mat_propdres_styleid)}
          keyboardShouldPersistTaps="handled"
          ItemSeparatorComponent={Separator}
          ListEmptyComponent={<EmptyView emptyViewType="SEARCH" />}
          renderItem={({ item, index }) => (
            <StyleRow
              row={item}
              hasPrice={showsMoney(billFormStore)}
              hasDiscount={modifyType === 'modifyDiscount'}
              onPress={() => store.updateItemCheckStatus(index)}
            />
          )}
        />
      </View>
      <DividerLineH />
      <View style={styles.bar}>
        <Pressable
          role="checkbox"
          aria-checked={store.isCheckAll}
          style={styles.all}
          onPress={() => store.handleClickCheckAll()}
        >
          <CheckBox checked={store.isCheckAll} />
          <EText style={styles.name}>{t('selectAllRows')}</EText>
        </Pressable>
        <EText
          style={styles.fact}
        >{punctuate`${t('selectedStyles')}：${store.checkedSpuTypeCount}${t('stylesSuffix', { count: store.checkedSpuTypeCount })}`}</EText>
      </View>
      <View style={[styles.bar, styles.buttons]}>
        {store.buttonActionBtns.map((action) => (
          <Pressable
            key={action.actionType}
            role="button"
            style={styles.button}
            onPress={() => handleClickBottomBtn(action)}
          >
            <EText style={styles.buttonTitle}>{action.title}</EText>
            <EText style={styles.buttonNote}>{`(${action.subTitle})`}</EText>
          </Pressable>
        ))}
      </View>
    </ModalWrap>
  );
});

export const BatchModifyModal = withLocalStore(BatchSheet, ModifyPriceModalStore);

const Separator = () => <DividerLineH />;

interface StyleRowProps {
  row: BatchRow;
  hasPrice: boolean;
  hasDiscount: boolean;
  onPress(): void;
}

function StyleRow({ row, hasPrice, hasDiscount, onPress }: StyleRowProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { group } = row;
  const fact = (label: string, before: Amount, after: Amount) => (
    <EText style={styles.fact}>
      {t('labelValue', { label, value: before })}
      {String(before) !== String(after) && <EText style={styles.after}>{` -> ${after}`}</EText>}
    </EText>
  );
  return (
    <Pressable role="checkbox" aria-checked={row.checked} style={styles.row} onPress={onPress}>
      <CheckBox checked={row.checked} />
      <ImageViewWithoutNavgation docIDs={group.mat_propdres_style_fileid} style={styles.picture} />
      <View style={styles.grow}>
        <EText numberOfLines={2} style={[styles.name, styles.bold]}>
          {[group.show_mat_propdres_styleid, group.mat_propdres_style_name].filter(Boolean).join(' ')}
        </EText>
        {fact(t('quantity'), row.__oringinTotalNum, row.totalNum)}
        {hasPrice && fact(t('batchEditedPrice'), row.__originSpuPrice, row.__spuPrice)}
        {hasDiscount && fact(t('changedDiscount'), row.__originDiscount, row.discount)}
      </View>
    </Pressable>
  );
}

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    grow: { flex: 1 },
    cancel: { color: colors.secondaryInfoColor },
    row: { minHeight: 112, flexDirection: 'row', alignItems: 'center', gap: 10, padding: space.hSpacingSm },
    picture: { width: 72, height: 72, borderRadius: radius.radiusXs },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    bold: { fontWeight: '600' },
    fact: { marginTop: 2, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    after: { fontSize: fonts.sizeAssist, fontWeight: '600', color: colors.navKeyInfoColor },
    bar: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: space.hSpacingSm },
    all: { minHeight: 44, marginRight: 'auto', flexDirection: 'row', alignItems: 'center', gap: 8 },
    buttons: { alignItems: 'stretch', paddingBottom: 8 },
    button: {
      flex: 1,
      minHeight: 48,
      padding: 4,
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: radius.radiusSm,
      borderColor: colors.borderColor,
    },
    buttonTitle: { textAlign: 'center', fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    buttonNote: { textAlign: 'center', fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
  });
