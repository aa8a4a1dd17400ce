/*
 * Draws one received style as a card and turns what is typed or pressed on it into calls. Purchase
 * prices, the own style number, the overwrite switch and the ticks go straight to the store,
 * mostly by the style's `key`. Pictures, goods data, sale prices, line splitting and the choice of
 * a color or size go out through props, since the screen checks whether they are allowed or opens
 * another page for them. The card has no state of its own: it is an observer and is drawn again
 * when the store's data changes.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberUtil } from '@client/base/math/numberUtil';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { getSingleSPUPriceDesc } from '@/billing/lines/billLine';
import { MatDetailGoodsHeader } from '@/billing/widgets/goods/MatDetailGoodsHeader';
import { LabelledSwitch } from '@/components/labelled-switch/LabelledSwitch';
import { term } from '@/core/params/term';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { ScanInStorageStore } from './ScanInStorageStore';
import type { ScanSku, ScanSpu } from './ScanSpu';
import { SkuTable } from './SkuTable';
import { checkedLines, commonPrice, effectiveLines, hasStylePrice, type LinePlace } from './spuLines';
import { canEdit } from './useScanInStorage';

interface ScanInStorageSPUViewProps {
  spu: ScanSpu;
  store: ScanInStorageStore;
  /** False when the data of the own goods may not be changed. */
  onImageChangeClick(): boolean;
  onImageChange(fileIds: string): void;
  onSpuHeaderClick(): void;
  /**
   * Called for a price set on the whole style. A price typed for a single line goes to the store
   * without it.
   */
  onPriceChanged(): void;
  openSalePrices(): void;
  onEditOneDetailItem(line: ScanSku, index: number): void;
  /**
   * An `editType` of 0 asks for a color, 1 for a size.
   */
  goToSelect(editType: 0 | 1, place: LinePlace): void;
}

/** A received style: what is taken of it, and what it becomes. */
export const ScanInStorageSPUView = observer(function ScanInStorageSPUView(props: ScanInStorageSPUViewProps) {
  const { spu, store } = props;
  const { key, errTip, normalColorSize, styleCode } = spu;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const ownStyleNo = t('local', { name: term.styleNumName });
  const { showsPrices } = store;
  // With no effective lines this is true, as `every` is for an empty array, and the button then
  // offers to unselect.
  const isWhole = effectiveLines(spu).every(({ checked }) => checked);
  // For goods that may not be edited the text is empty, so the row shows its prompt in place of
  // prices.
  const salePrices = canEdit(spu) ? store.salePriceDescOf(spu) : '';
  // The `??` falls through on a missing common price but not on zero: a price of 0 becomes "0" and
  // is shown. Without a common price, the text is made from the checked lines.
  const priceDesc = commonPrice(spu)?.toString() ?? getSingleSPUPriceDesc({ details: checkedLines(spu) });

  // Both the header and the price dialog set a style's price through here, so the screen hears of
  // it either way.
  function setPrice(price: string) {
    store.updateSPUPrcie(key, price, true);
    props.onPriceChanged();
  }

  /** The price of one line, or of the style while it is booked as one. */
  const askLinePrice = ({ price, color, size }: ScanSku, place: LinePlace) =>
    alertHelper.alertInput({
      title: [spu.providerStyleCode, ...(normalColorSize ? [spu.styleName] : [color, size])].join(' '),
      placeholder: t('inputOne', { name: t('price') }),
      defaultValue: hasStylePrice(spu) ? spu.price : price,
      keyboardType: 'numeric',
      // Text that is not a number ends in a message and doesn't reach the store. A valid price
      // goes to the whole style while `normalColorSize` is on, otherwise to the line at `place`.
      confirmHandler(text) {
        if (!numberUtil.isNumber(text)) return toast.show(t('enterNumber'));
        if (normalColorSize) setPrice(text);
        else store.updateSKUPrcieForSPU(key, text, place);
      },
    });

  // The store returns a mean if the switch had to replace differing prices by their average, and
  // the user is told that amount. The test is for `undefined`, so a mean of 0 is still reported.
  function switchMode() {
    const mean = store.changeSPUNormalColorSize(spu);
    if (mean === undefined) return;
    const symbol = store.bizParamsStore.getMoneySymbol();
    toast.show(punctuate`${t('purchasePricesDiffer')}\n${t('averagePriceUsed')}：${symbol}${mean}`);
  }

  // The own style number can be typed while it is empty or `tem` is '1', and typing sets `tem` to
  // '1'. So entering "A" into an empty field gives the code "A" with `tem` '1', and the field
  // stays open; without the mark it would lock after that first character. Typing also clears
  // `errTip`, which belongs to the previous number. `coverFlag` goes through `String`, so a
  // numeric 1 counts as on just like '1'.
  return (
    <View style={styles.card}>
      <MatDetailGoodsHeader
        item={{
          code: spu.providerStyleCode,
          name: spu.styleName,
          docId: spu.styleFileId,
          docUrl: spu.thumbUrl,
          totalNum: spu.num,
          ...(showsPrices && { totalSum: spu.total, priceDesc }),
        }}
        onItemClick={props.onSpuHeaderClick}
        onItemPriceChanged={showsPrices ? (_, text) => setPrice(text) : undefined}
        onImageChangeClick={props.onImageChangeClick}
        onImageChange={props.onImageChange}
      />
      <View style={styles.row}>
        <EText style={styles.label}>{ownStyleNo}</EText>
        <ETextInput
          aria-label={ownStyleNo}
          placeholder={t('enterOwnStyleNo')}
          value={styleCode}
          editable={!styleCode || spu.tem === '1'}
          style={styles.input}
          onChangeText={(text) => store.updateSpu(key, { styleCode: text, tem: '1', errTip: '' })}
        />
        <LabelledSwitch
          label={t('overwrite')}
          value={String(spu.coverFlag) === '1'}
          onChange={(isOn) => store.updateSpu(key, { coverFlag: isOn ? '1' : '0' })}
        />
      </View>
      {errTip ? (
        <EText numberOfLines={2} style={styles.error}>
          {errTip}
        </EText>
      ) : null}
      <DividerLineH />
      <Pressable role="button" style={[styles.row, styles.sales]} onPress={props.openSalePrices}>
        <EText style={styles.label}>{t('salesPrice')}</EText>
        <EText numberOfLines={1} style={[styles.prices, !salePrices && { color: colors.tertiaryInfoColor }]}>
          {salePrices || t('selectOne', { name: t('salesPrice') })}
        </EText>
        <IconFont name="open" size={16} color={colors.secondaryInfoColor} />
      </Pressable>
      <DividerLineH />
      <View style={styles.row}>
        <Pressable
          role="checkbox"
          aria-checked={isWhole}
          aria-label={`${t('selectAll')} ${spu.providerStyleCode}`}
          style={styles.whole}
          onPress={() => store.checkSPU(key)}
        >
          <EText style={styles.link}>{t(isWhole ? 'lostAndFound_order_unselect_all' : 'selectAll')}</EText>
        </Pressable>
        <LabelledSwitch label={t('_scanIn.oneLine')} value={normalColorSize} onChange={switchMode} />
      </View>
      <SkuTable
        spu={spu}
        showsPrices={showsPrices}
        onCheckedSKU={(place) => store.checkedColorSizeForSPUAtIndex(key, place)}
        onEditOneDetailItem={props.onEditOneDetailItem}
        goToSelectColor={(place) => props.goToSelect(0, place)}
        goToSelectSize={(place) => props.goToSelect(1, place)}
        onPressSKU={askLinePrice}
      />
    </View>
  );
});

/**
 * `sales` has to follow `row` in a style array, because it replaces the right padding of 4.
 * `minWidth: 0` lets the input shrink below the width of its content, so a long style number
 * doesn't push the overwrite switch out of the row.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: { marginTop: 8, backgroundColor: colors.primaryBackgroundColor },
    row: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingLeft: space.hSpacingSm,
      paddingRight: 4,
    },
    sales: { paddingRight: space.hSpacingSm },
    label: { maxWidth: '38%', fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    input: { flex: 1, minWidth: 0, minHeight: 44, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    error: { paddingHorizontal: space.hSpacingSm, fontSize: fonts.sizeSm, color: colors.dangerColor },
    prices: { flex: 1, textAlign: 'right', fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    whole: { minHeight: 44, flexGrow: 1, justifyContent: 'center' },
    link: { fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
  });
