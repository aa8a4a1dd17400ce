import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { permissionMap } from '@client/contract/permissions';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import type { FilterDefaults } from '@/components/list-filter/filterRow';
import type { HomeFunction } from '@/core/params/catalogues';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import type { OrderListParams } from '@/pages/sale-flow/sale-order-list/saleOrderFilters';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { currentRights, isGranted } from '../functions/functionRights';
import { openFunctionItem } from '../functions/handleFunctionItemClick';
import { type FigureField, figureText } from './figureText';
import type { HomeStore } from './HomeStore';

interface BillCard {
  title: TextKey;
  icon: GlyphName;
  right: { id: string };
  /** The function that a tap opens. */
  functionKey: string;
  /** Replaces the parameters of the function's route. */
  payLoadOf?(store: HomeStore): object;
  figures: Partial<Record<FigureField, TextKey>>;
  /** The function that a tap on this figure opens instead. It is shown last. */
  linkedFigure?: Pick<BillCard, 'functionKey' | 'payLoadOf'> & { field: FigureField; label: TextKey };
}

const { sale, saleOrder, purchase, basicMessage, goodsManage, home } = permissionMap;

/** The shops of the home's figures, or undefined if those are of all shops. Ids and names are joined by ",". */
function shownShops({ userStore, showShopSelect, localSelectShopIds, allShopsMap }: HomeStore) {
  const { isGM, user } = userStore;
  const ids = isGM ? [...localSelectShopIds] : [String(user?.invid)];
  if (isGM && (!showShopSelect || ids.length === allShopsMap.size)) return undefined;
  return { ids: ids.join(), names: ids.map((id) => allShopsMap.get(id)?.title).join(', ') };
}

/** The period and the shops of the home's figures, as filters of a list of bills. */
function billFilters(store: HomeStore): FilterDefaults {
  const shops = shownShops(store);
  return {
    prodate: { start: store.startDate, end: store.endDate },
    ...(shops && { shopid: { value: shops.names, paramValue: shops.ids } }),
  };
}

/** The list of purchased items has another key for the shops than the list of bills. */
function purchaseFilters(store: HomeStore): FilterDefaults {
  const { shopid, ...filters } = billFilters(store);
  return { ...filters, ...(shopid && { shopid, mainShopid: shopid }) };
}

/** The shops alone, for a list of the open goods of all days. */
function shopFilter(store: HomeStore): Pick<OrderListParams, 'shopId' | 'shopName'> {
  const shops = shownShops(store);
  return { ...(shops && { shopId: shops.ids, shopName: shops.names }) };
}

/** The period and the shops as filters of the list of sale orders. */
const orderFilters = (store: HomeStore): OrderListParams => ({
  ...shopFilter(store),
  defaultValue: { dateStart: store.startDate, dateEnd: store.endDate },
});

const CARDS: BillCard[] = [
  {
    title: 'sale',
    icon: 'bill',
    right: sale.sumData,
    functionKey: 'SaleBillList',
    payLoadOf: (store) => ({ defaultFilterParams: billFilters(store) }),
    figures: { debtMoney: 'debt' },
    linkedFigure: {
      field: 'salesBillPendingCount',
      label: '_home.heldSales',
      functionKey: 'SalePendingBillList',
    },
  },
  {
    title: '_home.saleOrders',
    icon: 'calendar',
    right: saleOrder.sumData,
    functionKey: 'SaleOrderBillList',
    payLoadOf: orderFilters,
    figures: { orderNum: 'orderNum' },
    linkedFigure: {
      field: 'unDeliverNum',
      label: 'unDeliverNum',
      functionKey: 'SaleBillByOrderList',
      payLoadOf: shopFilter,
    },
  },
  {
    title: 'customerListTitle',
    icon: 'customer',
    right: basicMessage.customer,
    functionKey: 'Customer',
    figures: { totalCustomCount: '_home.total', addedCustomCount: '_home.added' },
    linkedFigure: {
      field: 'debtCustomCount',
      label: '_statistics.oweCustomer',
      functionKey: 'Customer',
      payLoadOf: (store) => ({ ...shopFilter(store), debtorsOnly: true }),
    },
  },
  {
    title: 'goods',
    icon: 'goods',
    right: goodsManage,
    functionKey: 'GoodsList',
    figures: { totalGoodsCount: 'styleNum', addedGoodsCount: '_home.added' },
  },
  {
    title: '_table.purchase',
    icon: 'supplier',
    right: purchase.sumData,
    functionKey: 'BillCenter',
    payLoadOf: (store) => ({ type: BillCenterItemType.purchage, filterParams: purchaseFilters(store) }),
    figures: { purinNum: 'num', purinMoney: 'money' },
    linkedFigure: {
      field: 'unPuredNum',
      label: 'toBeStocked',
      functionKey: 'PurchaseBillByOrderList',
      payLoadOf: shopFilter,
    },
  },
  {
    title: 'stock',
    icon: 'warehouse',
    right: home.stock,
    functionKey: 'HomeInvGroup',
    figures: { stockNum: 'num', stockMoney: 'money', onRoadNum: 'inTransit' },
  },
];

const GAP = 8;

const HomeBillFuncCard = observer(function HomeBillFuncCard({
  store,
  card,
}: {
  store: HomeStore;
  card: BillCard;
}) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { linkedFigure: linked } = card;
  const targetOf = (functionKey: string) => {
    const item = store.bizParamsStore.functionMap.get(functionKey);
    return item && isGranted(item, currentRights()) ? item : undefined;
  };
  const target = targetOf(card.functionKey);
  const linkedTarget = linked && targetOf(linked.functionKey);
  const figure = (field: FigureField, label: TextKey) => (
    <View key={field} style={styles.row}>
      <EText style={styles.label}>{t(label)}</EText>
      <EText style={styles.value}>{figureText(store, field)}</EText>
    </View>
  );
  const content = (
    <>
      <View style={styles.row}>
        <IconFont name={card.icon} size={18} color={colors.secondaryInfoColor} />
        <EText style={styles.title}>{t(card.title)}</EText>
        {target && <IconFont name="open" size={14} color={colors.secondaryInfoColor} />}
      </View>
      {Object.entries(card.figures).map(([field, label]) => figure(field as FigureField, label))}
      {linked && !linkedTarget && figure(linked.field, linked.label)}
    </>
  );
  const open = (item: HomeFunction, { payLoadOf }: Pick<BillCard, 'payLoadOf'>) =>
    openFunctionItem({ ...item, payLoad: payLoadOf?.(store) ?? item.payLoad });
  // A browser does not allow a button inside another.
  return (
    <View style={styles.card}>
      {target ? (
        <Pressable
          role="button"
          style={[styles.part, linkedTarget ? styles.aboveLink : styles.fill]}
          onPress={() => open(target, card)}
        >
          {content}
        </Pressable>
      ) : (
        <View style={styles.part}>{content}</View>
      )}
      {linked && linkedTarget && (
        <Pressable role="button" style={styles.linked} onPress={() => open(linkedTarget, linked)}>
          {figure(linked.field, linked.label)}
        </Pressable>
      )}
    </View>
  );
});

/** One card of figures for each area of the business that the user may see. */
export const HomeBillFuncCardGroup = observer(function HomeBillFuncCardGroup({
  store,
}: {
  store: HomeStore;
}) {
  const styles = useStyles(getStyles);
  const permissionSvc = useGlobalData(PermissionSvc);
  const { width } = useWindowDimensions();
  const columns = width >= 1100 ? 6 : width >= 600 ? 3 : 2;
  return (
    <View style={styles.group}>
      {CARDS.filter(({ right }) => permissionSvc.hasPermission(right.id)).map((card) => (
        <View key={card.title} style={[styles.slot, { width: `${100 / columns}%` }]}>
          <HomeBillFuncCard store={store} card={card} />
        </View>
      ))}
    </View>
  );
});

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    group: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: space.hSpacingSm - GAP / 2 },
    slot: { paddingTop: GAP, paddingHorizontal: GAP / 2 },
    card: {
      flexGrow: 1,
      borderRadius: radius.radiusCard,
      backgroundColor: colors.primaryBackgroundColor,
    },
    part: { gap: 4, padding: 10 },
    fill: { flexGrow: 1 },
    aboveLink: { paddingBottom: 2 },
    linked: { paddingTop: 2, paddingBottom: 10, paddingHorizontal: 10 },
    row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    title: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    label: { flex: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    value: {
      fontSize: fonts.sizeAssist,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
  });
