/*
 * Heads the entry page with the picture, title and stock of the style, a link to its history, and
 * boxes for price type, price and discount. The store decides which boxes appear and supplies
 * their values. A choice goes to `store.prices`, while typed text goes through the handlers of
 * `typedValues`, and the boxes render again from the observable store. Each box is an observer of
 * its own, so a new price needn't render the whole header.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { isSalesKind, usesPurchasePrice } from '@/billing/goods/billKinds';
import { ImageView } from '@/components/image-view/ImageView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SelectMatDetailStore } from '../detail/SelectMatDetailStore';
import { goodsBuyHistoryModal } from '../history/GoodsBuyHistoryModalView';
import { SelectMatHeaderValueActionView } from './SelectMatHeaderValueActionView';
import { enterStylePrice, handleDiscountChange } from './typedValues';

interface StoreProps {
  store: SelectMatDetailStore;
}

/** The style with its stock, and the price type, price and discount that its lines get. */
export const SelectMatSPUHeader = observer(function SelectMatSPUHeader({ store }: StoreProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { matModel: style, bill } = store;
  // Until the store has a style there is nothing to head, and the lines below read its fields
  // without further checks.
  if (!style) return null;
  // A missing code or name is dropped together with its space: code "A12" and name "Coat" give
  // "A12 Coat", and without a name the title is just "A12".
  const title = [style.code, style.name].filter(Boolean).join(' ');
  // The history is asked for by `dwid` and bill type, so the link needs `hasDwxx()` as well as a
  // bill that is a sale or uses purchase prices.
  const hasHistory = store.hasDwxx() && (isSalesKind(bill.billType) || usesPurchasePrice(bill.billType));
  // A hidden box leaves `false` in the array. The filter removes it, so that the length test below
  // can omit the whole row, with its gap, when all three are hidden.
  const boxes = [
    !store.priceTypeHidden() && <PriceTypeBox key="type" store={store} />,
    !store.isPriceHidden() && <PriceBox key="price" store={store} />,
    !store.discountHidden && <DiscountBox key="discount" store={store} />,
  ].filter(Boolean);

  return (
    <View style={styles.header}>
      <View style={styles.style}>
        <ImageView
          docIDs={style.fileid}
          imageInfoArr={store.docUrl}
          index={store.spuDocIndex}
          style={styles.picture}
        />
        <View style={[styles.names, !hasHistory && styles.atEdge]}>
          <EText numberOfLines={1} style={styles.name}>
            {title}
          </EText>
          <View style={styles.facts}>
            {store.isSpecial && <EText style={styles.special}>{t('specialOffer')}</EText>}
            {style.invnum !== undefined && <Stock store={store} />}
          </View>
        </View>
        {hasHistory && (
          <HeaderWord
            text={t('styleHistory')}
            onPress={() =>
              goodsBuyHistoryModal.show({
                title,
                styleid: style.id,
                dwid: bill.dwid,
                billType: bill.billType,
              })
            }
          />
        )}
      </View>
      {boxes.length > 0 && <View style={styles.boxes}>{boxes}</View>}
    </View>
  );
});

// The stock and the last price arrive one after the other, and each renders only the value that it changes.

const Stock = observer(function Stock({ store }: StoreProps) {
  // The header mounts this whenever `invnum` is not undefined, so a stock of 0 is shown too. The
  // figure itself comes from `totalInvNum`, passed through `getMutipleInvnum`.
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const value = store.getMutipleInvnum(store.totalInvNum);
  return <EText style={styles.fact}>{t('labelValue', { label: t('stock'), value })}</EText>;
});

const PriceTypeBox = observer(function PriceTypeBox({ store }: StoreProps) {
  const { t } = useTranslation();

  // The names are read at the moment of the tap, so the sheet offers the price types selectable
  // then.
  function choose() {
    // The sheet answers with a position in this list, which goes to `choosePriceType` unchanged.
    // The options must therefore keep the order and length of `selectablePriceTypes`; filtering or
    // sorting them here would choose the wrong type.
    const options = store.commonSvc.selectablePriceTypes.map(({ name }) => name);
    actionSheet.showActionSheetWithOptions(
      { title: t('priceType'), options, cancelText: t('cancel') },
      (index) => store.prices.choosePriceType(index),
    );
  }

  // The choice needs loaded goods and also the right to choose a price. The price and discount
  // boxes below wait only for the load.
  return (
    <SelectMatHeaderValueActionView
      testID="price_type"
      label={t('priceType')}
      value={store.priceTypeName}
      disabled={store.loadState !== 'ready' || !store.canChoosePrice()}
      onClick={choose}
    />
  );
});

const PriceBox = observer(function PriceBox({ store }: StoreProps) {
  const { t } = useTranslation();
  // The text goes to `enterStylePrice` as typed, and this component neither parses nor checks it.
  // The box shows `store.prices.price`, so what appears after the entry is what the store holds.
  return (
    <SelectMatHeaderValueActionView
      usePoperKeyBoard
      testID="style_price"
      label={t('price')}
      value={store.prices.price}
      disabled={store.loadState !== 'ready'}
      onChange={(text) => enterStylePrice(store, text)}
    />
  );
});

const DiscountBox = observer(function DiscountBox({ store }: StoreProps) {
  const { t } = useTranslation();
  // Works like the price box, with its own handler, because the discount is a separate value in
  // `store.prices`.
  return (
    <SelectMatHeaderValueActionView
      usePoperKeyBoard
      testID="style_discount"
      label={t('discount')}
      value={store.prices.discount}
      disabled={store.loadState !== 'ready'}
      onChange={(text) => handleDiscountChange(store, text)}
    />
  );
});

/**
 * `header` has no right padding, so the history link can reach the screen edge. Whatever else ends
 * a line brings its own: `boxes` has it, and `atEdge` adds it to the names when there is no link.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    header: {
      paddingVertical: 8,
      paddingLeft: space.hSpacingSm,
      gap: 6,
      backgroundColor: colors.primaryBackgroundColor,
    },
    style: { flexDirection: 'row', alignItems: 'center' },
    picture: { width: 44, height: 44, borderRadius: radius.radiusXs },
    names: { flex: 1, paddingLeft: 10, gap: 2 },
    atEdge: { paddingRight: space.hSpacingSm },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    facts: { minHeight: 18, flexDirection: 'row', alignItems: 'center', gap: 6 },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    special: {
      paddingHorizontal: 4,
      borderRadius: radius.radiusXs,
      fontSize: fonts.sizeIcontext,
      color: colors.navKeyInfoColor,
      backgroundColor: colors.lightOrangeBackgColor,
    },
    boxes: { flexDirection: 'row', gap: 10, paddingRight: space.hSpacingSm },
  });
