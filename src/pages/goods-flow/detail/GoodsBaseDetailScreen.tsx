/*
 * Shows the detail page of one style: pictures and videos, code, name, stock, prices, properties
 * and a bar of actions. The component gives its local store the style's id and the parent store,
 * then has it load, and renders what the store derives from the record. Events about goods, the
 * catalogue and stock make the store reload all or part of its data, and the observer redraws the
 * page. Until a first load succeeds, only the load status with a retry is shown.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import { logFailure } from '@client/base/log/logFailure';
import { numberUtil } from '@client/base/math/numberUtil';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { useNavigation } from '@/core/navigation/useNavigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { GoodsBaseDetailStore } from './GoodsBaseDetailStore';
import { GoodsBottomBar } from './GoodsBottomBar';
import type { GoodsDetailsParams } from './GoodsDetailsParams';
import type { GoodsDetailsStatisticStore } from './GoodsDetailsStatisticStore';
import { GoodsMediaPager } from './GoodsMediaPager';
import type { DetailRow } from './goodsDetailModel';

interface GoodsBaseDetailProps {
  params: GoodsDetailsParams;
  parentStore: GoodsDetailsStatisticStore;
}

const GoodsBaseDetail = observer(function GoodsBaseDetail({ params, parentStore }: GoodsBaseDetailProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const navigation = useNavigation();
  const store = useLocalStore<GoodsBaseDetailStore>();
  // The id and the parent store have to be set before `load`: the requests send the id, and the
  // loaded record's `dwItem` is written to the parent store.
  const { error, reload } = useLoaded(() => {
    // Kept as a string so that it compares equal to `String(change.pk)` below, whether the id came
    // as 12 or "12".
    store.id = String(params.id);
    store.parentStore = parentStore;
    return store.load();
  });

  useEvent(DeviceEventEmitter, EventTypes.GoodsDidChangedEvent, (change) => {
    // A change without a `pk` may concern this style, so it reloads too. `createSubStyle` in the
    // store sends such a change, while `marketGoodToCloudBill` names its style.
    if (!change?.pk || String(change.pk) === store.id)
      store.load().catch((failure) => alertHelper.alert(failure));
  });
  // On a pad the list beside this page enables, disables and lists several styles.
  useEvent(EventBus, EventTypes.CatalogueChanged, () => {
    // Only the record is fetched again; the stock figure is carried over by the store. A failure
    // is logged without an alert, since the user did not ask for this reload and the old content
    // stays.
    store.loadGoodsForm().catch(logFailure('GoodsBaseDetail'));
  });
  // Stock changes touch a single figure, so the record is not fetched. No catch is needed, because
  // this call turns its own failure into no change.
  useBillChanges('stock', () => store.loadGoodsCurInvNum());
  useUnclearChanges(() => store.load());

  const { model, goodsBaseDetail: detail } = store;
  // The store sets both values in one action, so they appear together. Once they exist, a failed
  // reload no longer leads here, and the page keeps showing the last good data.
  if (!model || !detail) return <LoadStatus error={error} onRetry={reload} />;
  // `invnum` is an empty string until the stock arrives and also for a stock of 0. The figure is
  // then left blank instead of being formatted.
  const { code, name, invnum, isDisabled } = detail.baseInfo;

  // The outer call picks the large or the normal figure, the inner one draws a row. `canJump`
  // decides role, press and icon together. Whichever row is pressed, the price page receives all
  // SKU price rows of the style. The title is the key, so titles within one list must differ.
  const priceRow =
    (isMain: boolean) =>
    ({ title, value, canJump }: DetailRow) => (
      <Pressable
        key={title}
        role={canJump ? 'button' : undefined}
        disabled={!canJump}
        style={styles.row}
        onPress={() => navigation.navigate('SkuPriceEdit', { rows: store.skuPrices })}
      >
        <EText style={styles.label}>{title}</EText>
        <EText style={[styles.value, styles.figure, isMain && styles.mainFigure]}>{value}</EText>
        {canJump && <IconFont name="open" size={16} color={colors.tertiaryInfoColor} />}
      </Pressable>
    );
  // Colour and size rows come through here with their values joined, so S, M and L show as "S / M
  // / L".
  const textRow = ({ title, value }: DetailRow) => (
    <View key={title} style={styles.row}>
      <EText style={styles.label}>{title}</EText>
      <EText selectable style={styles.value}>
        {value}
      </EText>
    </View>
  );

  // The bar stands outside the scroll view and so stays in reach while the content scrolls.
  // `styles.page` is used again in the head just for its flex, which gives code and name the width
  // left beside the stock.
  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.block}>
          <GoodsMediaPager store={store} />
          <View style={styles.head}>
            <View style={styles.page}>
              <EText selectable role="heading" style={styles.code}>
                {code}
              </EText>
              <EText selectable style={styles.name}>
                {name}
              </EText>
              {isDisabled && <EText style={styles.disabled}>{t('stateDisabled')}</EText>}
            </View>
            <View>
              <EText style={[styles.figure, styles.mainFigure]}>
                {invnum && numberUtil.toThousands(invnum)}
              </EText>
              <EText style={styles.note}>{t('totalStock')}</EText>
            </View>
          </View>
          {detail.importPriceInfo.map(priceRow(true))}
          {detail.secondPriceInfo.map(priceRow(false))}
        </View>
        <View style={styles.block}>
          {detail.colorSizeInfo.map(({ title, values }) => textRow({ title, value: values.join(' / ') }))}
        </View>
        <View style={styles.block}>{detail.otherInfo.map(textRow)}</View>
      </ScrollView>
      <GoodsBottomBar store={store} model={model} params={params} />
    </View>
  );
});

/**
 * The component reads its store with `useLocalStore`, so it has to be rendered through this
 * wrapper, which names the store class.
 */
export const GoodsBaseDetailScreen = withLocalStore(GoodsBaseDetail, GoodsBaseDetailStore);

/**
 * In the style arrays later entries win: `mainFigure` comes last so that its font size replaces
 * the one from `value`.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    content: { ...pageColumn, gap: 8, paddingBottom: 8 },
    block: { backgroundColor: colors.primaryBackgroundColor },
    head: { padding: space.hSpacingSm, flexDirection: 'row', alignItems: 'center', gap: 12 },
    code: { fontSize: fonts.sizeDisplay, fontWeight: '600', color: colors.primaryInfoColor },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    disabled: { fontSize: fonts.sizeAssist, color: colors.dangerColor },
    note: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor, textAlign: 'right' },
    row: {
      minHeight: 44,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 8,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
    },
    label: { width: '38%', fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    value: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    figure: { textAlign: 'right', fontVariant: ['tabular-nums'], color: colors.primaryInfoColor },
    mainFigure: { fontSize: fonts.sizeSum, fontWeight: '600' },
  });
