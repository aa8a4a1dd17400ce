/*
 * Shows one order or delivery with its lines and charges, and lets the user stock in a delivery
 * that waits. The route gives the list type it was opened from; together with the loaded
 * quantities this decides which title, columns and buttons appear. `load` fills `detail` at the
 * start, after goods were linked and after a refused change. Stocking in runs from a question
 * through `save`, which may call itself again once a warning is accepted, then announces the
 * purchase and goes back.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { useEvent } from '@client/base/events/useEvent';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { passedWarning } from '@client/base/request/passedWarning';
import {
  Identity,
  ListType,
  type PartnerOrderDetail,
  type PartnerOrderLine,
  type PartnerOrderStyle,
} from '@client/contract/partners';
import { permissionMap } from '@client/contract/permissions';
import { Table, type TableColumn } from '@client/vek-component/table/Table';
import { EText } from '@client/vek-component/text/EText';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { purchaseKind } from '@/billing/kinds/purchase';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { showSaveFailure } from '@/components/save-failure/showSaveFailure';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { visibleAmount } from '@/core/params/visibleAmount';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { stockInDelivery } from '../partnerApi';
import { StyleCell } from '../StyleCell';
import { getDetailData, naviTitle } from './orderDetail';

/**
 * The table takes flat rows, so a line carries its style along. `styleId` is repeated at the top
 * level because the table groups by that key.
 */
interface Line extends PartnerOrderLine {
  styleId: string;
  style: PartnerOrderStyle;
}

/** An order at a provider, or a delivery, which this page takes into stock. */
export function WaitingStoreDetail({ navigation, route }: ScreenProps<'WaitingStoreDetail'>) {
  const { listType: openedFrom, id, billNo, showConent } = route.params;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const params = useGlobalData(BizParamsStore);
  // Undefined until the first load succeeds. The page then shows the values from the route, and
  // the stock-in button is disabled.
  const [detail, setDetail] = useState<PartnerOrderDetail>();
  // A colleague may have stocked in the delivery meanwhile, or only a part of it.
  const isTaken =
    openedFrom === ListType.WATING_STOCK_IN &&
    numberOf(detail?.puredNum) !== 0 &&
    numberOf(detail?.preInNum) === 0;
  // With 2 stocked in and 0 left, a waiting delivery turns into a stocked-in one. With 2 stocked
  // in and 3 left it still waits, and a delivery whose quantities are both 0 does not count as
  // taken.
  const listType = isTaken ? ListType.HAS_STOCK_IN : openedFrom;
  // Controls both the link for unlinked goods and the stock-in button, so the two disappear
  // together once the delivery is taken.
  const isWaiting = listType === ListType.WATING_STOCK_IN;

  // A failed load resolves with nothing and leaves the former detail on the page. The request uses
  // `openedFrom`, not the derived `listType`, which itself depends on the loaded detail and would
  // make a new `load` after it.
  const load = useCallback(async () => {
    const loaded = await getDetailData(openedFrom, { id, billNo });
    if (loaded) setDetail(loaded);
  }, [openedFrom, id, billNo]);
  // `load` keeps its identity while the route values stay the same, so this runs once per opened
  // bill and not after each render.
  useEffect(() => void load(), [load]);
  // The provider may have changed the delivery.
  useEvent(EventBus, 'ChangeRefused', load);

  // Joins the lines of all styles in their order. A style without details adds no line, and a bill
  // without styles gives an empty table.
  const lines = useMemo(
    () =>
      detail?.styles?.flatMap((style) =>
        (style.details ?? []).map((line): Line => ({ ...line, styleId: style.styleId, style })),
      ) ?? [],
    [detail],
  );

  // `detail!` in `linkGoods` holds because rows, and so their links, exist only after the detail
  // has loaded.
  const columns = useMemo((): TableColumn<Line>[] => {
    // Splitting off `ownStyle` leaves the partner's style as the rest. The shop is the customer
    // here, so the partner is named by its provider id. `onRefresh` reloads this page, so that the
    // new link shows up in it.
    const linkGoods = ({ ownStyle, ...partnerGoodsInfo }: PartnerOrderStyle) =>
      navigation.navigate('ChangeGoodsBind', {
        isProvider: Identity.CUSTOMER,
        partnerId: detail!.providerId,
        partnerGoodsInfo,
        myGoodsInfo: ownStyle,
        onRefresh: load,
      });
    return [
      {
        key: 'styleId',
        title: t('goods'),
        width: 108,
        align: 'left',
        // Goods can be linked from here only while the delivery waits and the style has no link
        // yet.
        render: ({ item: { style } }) => (
          <StyleCell style={style}>
            {isWaiting && !style.isLinked && (
              <EText role="button" style={styles.link} onPress={() => linkGoods(style)}>
                {t('bindGoods')}
              </EText>
            )}
          </StyleCell>
        ),
      },
      {
        key: 'colorName',
        title: `${params.getColorName()} ${params.getSizeName()}`,
        width: 70,
        align: 'left',
        render: ({ item }) => joinTexts([item.colorName, item.sizeName]),
      },
      { key: 'num', title: t('quantityShort'), width: 52, align: 'right' },
      ...(listType === ListType.WAITING_DELIVERY
        ? [{ key: 'unDeliverNum', title: t('toBeDelivered'), width: 70, align: 'right' } as const]
        : []),
      {
        key: 'total',
        title: t('money'),
        width: 66,
        align: 'right',
        // Amounts pass through `visibleAmount` with `cost`, here as in the footer and the charges,
        // so the user's right to see costs is respected alike in all three.
        render: ({ item }) => visibleAmount(params, 'cost', item.total),
      },
    ];
  }, [detail, isWaiting, listType, load, navigation, params, styles, t]);

  // Takes the detail that was on the page at the press, so a reload during the question does not
  // change which bill is saved. A `pureNum` of `-3` asks the question about a return, and `3` the
  // one about stocking in.
  async function stockIn(shown: PartnerOrderDetail) {
    // A supplier's credit for returned goods arrives like a delivery.
    const question = Number(shown.pureNum) < 0 ? '_network.returnQuestion' : '_network.stockInQuestion';
    if (await askToConfirm(t(question))) await save(shown.pk);
  }

  // The first call has no `skipMsgIds`. If the service answers with a warning that the user
  // accepts, the call is repeated for the same bill with the ids of the accepted messages.
  async function save(pk: string, skipMsgIds?: string) {
    const delivery = { id: pk, billNo, ...passedWarning(skipMsgIds) };
    const { ok } = await runWithLoading(() => stockInDelivery(delivery), {
      success: t('operateSuccess'),
      // The ids already skipped are passed along with the error, and the callback starts a fresh
      // `save`, which does its own closing steps if it succeeds.
      failure: (error) =>
        showSaveFailure(error, { skipped: skipMsgIds, skipWarning: (msgIds) => save(pk, msgIds) }),
    });
    // After a failure the page stays open and no change is announced.
    if (!ok) return;
    // The list listens to this event and reloads, so the delivery has left it when the user is
    // back.
    purchaseKind.event.emit();
    navigation.goBack();
  }

  // `??` falls back only while the name is missing. An empty name from the loaded bill is kept,
  // and the header then leaves the line out.
  const provider = detail?.providerName ?? showConent.providerName;
  // Missing or empty facts are filtered out before they are joined, so they leave no gap.
  const facts = [billNo, detail?.prodate ?? showConent.opTime, detail?.shopName, detail?.remark];
  return (
    <HeaderPage
      titleItem={naviTitle(t, listType)}
      footer={
        <FootBar>
          <View style={styles.foot}>
            <EText style={styles.sum}>
              {`${t('totalNum')} ${detail?.pureNum ?? '-'}   ${t('money')} `}
              <EText style={styles.amount}>{visibleAmount(params, 'cost', detail?.pureMoney)}</EText>
            </EText>
            {isWaiting && params.permissionSvc.hasPermission(permissionMap.purchase.add.id) && (
              <Button
                kind="main"
                text={t('stockIn')}
                disabled={!detail}
                style={styles.button}
                onPress={() => detail && stockIn(detail)}
              />
            )}
          </View>
        </FootBar>
      }
    >
      <View style={styles.head}>
        {provider !== '' && <EText style={styles.provider}>{provider}</EText>}
        <EText style={styles.facts}>{facts.filter(Boolean).join('  ')}</EText>
      </View>
      <Table columns={columns} data={lines} groupOptions={{ groupKey: 'styleId' }} rowHeight={56} />
      {detail?.charges?.map(({ name, total }) => (
        <View key={name} style={styles.charge}>
          <EText style={styles.chargeName}>{name}</EText>
          <EText style={styles.chargeTotal}>{visibleAmount(params, 'cost', total)}</EText>
        </View>
      ))}
    </HeaderPage>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    head: {
      gap: 4,
      padding: space.hSpacingSm,
      marginBottom: 8,
      backgroundColor: colors.primaryBackgroundColor,
    },
    provider: { fontSize: fonts.sizeDisplay, fontWeight: '500', color: colors.primaryInfoColor },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    charge: {
      flexDirection: 'row',
      gap: 12,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    chargeName: { flex: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    chargeTotal: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    link: { paddingVertical: 4, fontSize: fonts.sizeAssist, color: colors.dangerColor },
    foot: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12 },
    button: { minWidth: 112 },
    sum: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    amount: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.dangerColor },
  });
