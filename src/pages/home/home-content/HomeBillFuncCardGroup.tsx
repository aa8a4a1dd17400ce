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
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import type { OrderListParams } from '@/pages/sale-flow/sale-order-list/saleOrderFilters';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { currentRights, isGranted } from '../functions/functionRights';
import { openFunctionItem } from '../functions/handleFunctionItemClick';
import { type FigureField, figureText } from './figureText';
import type { HomeStore } from './HomeStore';

/** What a tap opens. */
interface Link {
  functionKey: string;
  /** Replaces the parameters of the function's route. */
  payLoadOf?(store: HomeStore): object;
}

interface BillCard extends Link {
  title: TextKey;
  icon: GlyphName;
  right: { id: string };
  figures?: Partial<Record<FigureField, TextKey>>;
  /** Figures with links of their own. They are shown last. */
  linkedFigures?: (Link & { field: FigureField; label: TextKey })[];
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

const debtors: Link = {
  functionKey: 'Customer',
  payLoadOf: (store) => ({ ...shopFilter(store), debtorsOnly: true }),
};

const CARDS: BillCard[] = [
  {
    title: 'sale',
    icon: 'bill',
    right: sale.sumData,
    functionKey: 'SaleBillList',
    payLoadOf: (store) => ({ defaultFilterParams: billFilters(store) }),
    linkedFigures: [
      { field: 'debtMoney', label: 'debt', ...debtors },
      { field: 'salesBillPendingCount', label: '_home.heldSales', functionKey: 'SalePendingBillList' },
    ],
  },
  {
    title: '_home.saleOrders',
    icon: 'calendar',
    right: saleOrder.sumData,
    functionKey: 'SaleOrderBillList',
    payLoadOf: orderFilters,
    figures: { orderNum: 'orderNum' },
    linkedFigures: [
      {
        field: 'unDeliverNum',
        label: 'unDeliverNum',
        functionKey: 'SaleBillByOrderList',
        payLoadOf: shopFilter,
      },
    ],
  },
  {
    title: 'customerListTitle',
    icon: 'customer',
    right: basicMessage.customer,
    functionKey: 'Customer',
    figures: { totalCustomCount: '_home.total', addedCustomCount: '_home.added' },
    linkedFigures: [{ field: 'debtCustomCount', label: '_statistics.oweCustomer', ...debtors }],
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
    linkedFigures: [
      {
        field: 'unPuredNum',
        label: 'toBeStocked',
        functionKey: 'PurchaseBillByOrderList',
        payLoadOf: shopFilter,
      },
    ],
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
  const { figures = {}, linkedFigures = [] } = card;
  /** Undefined without the right to the function. */
  const openerOf = ({ functionKey, payLoadOf }: Link) => {
    const item = store.bizParamsStore.functionMap.get(functionKey);
    if (!item || !isGranted(item, currentRights())) return undefined;
    return () => openFunctionItem({ ...item, payLoad: payLoadOf?.(store) ?? item.payLoad });
  };
  const open = openerOf(card);
  const links = linkedFigures.filter(openerOf);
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
        {open && <IconFont name="open" size={14} color={colors.secondaryInfoColor} />}
      </View>
      {Object.entries(figures).map(([field, label]) => figure(field as FigureField, label))}
      {linkedFigures
        .filter((linked) => !links.includes(linked))
        .map(({ field, label }) => figure(field, label))}
    </>
  );
  // A browser does not allow a button inside another.
  return (
    <View style={styles.card}>
      {open ? (
        <Pressable
          role="button"
          style={[styles.part, links.length ? styles.aboveLink : styles.fill]}
          onPress={open}
        >
          {content}
        </Pressable>
      ) : (
        <View style={styles.part}>{content}</View>
      )}
      {links.map((linked) => (
        <Pressable
          key={linked.field}
          role="button"
          style={[styles.linked, linked === links.at(-1) && styles.lastLink]}
          onPress={openerOf(linked)}
        >
          {figure(linked.field, linked.label)}
        </Pressable>
      ))}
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
    linked: { paddingVertical: 2, paddingHorizontal: 10 },
    lastLink: { paddingBottom: 10 },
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
