/*
 * Shows the orders of a store as one list of heads and lines and lets the user change what is
 * chosen. `LineChoiceList` works directly on the store's `choice`, so this code holds no
 * quantities; it turns the fields of orders and lines into what the list displays. A head stands
 * for an order or for a style within it. Screens add their own tags, buttons and line properties
 * through callbacks. A reload event makes the store load the orders again.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { toast } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { type Theme, useStyles } from '@client/base/theme/theme';
import type { LineToPick, OrderToPick } from '@client/contract/ordersToPick';
import { Tag } from '@client/vek-component/controls/Tag';
import { type InfoItem, InfoRow } from '@client/vek-component/layout/InfoRow';
import { LineChoiceList } from '@client/vek-component/line-choice/LineChoiceList';
import type { SkuListItemProps } from '@client/vek-component/line-choice/SkuListItem';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { PAY_STATUS } from '../orderStatus';
import type { OrdersToPickStore } from './OrdersToPickStore';
import type { HeadToPick, StyleToPick } from './orderTree';

/** Several refused quantities in a row get one notice. */
const NOTICE_PAUSE = 800;

interface OrdersToPickListProps<Order extends OrderToPick<Line>, Line extends LineToPick> {
  store: OrdersToPickStore<Order, Line>;
  /** Quantities can't be changed. */
  isReadOnly?: boolean;
  /** What the shop of an order is called. */
  shopTitle: string;
  /** Tags beside that of the payment. */
  tagsOf?(order: Order): ReactNode;
  /** A button of an order. */
  actionOf?(order: Order): ReactNode;
  /** What a line shows besides its quantities. */
  linePropsOf?(line: Line): Pick<SkuListItemProps, 'isChangeSku' | 'onClickStyleName'> & {
    locatNames?: readonly string[];
  };
}

/** Orders or requisitions with their styles and lines, of which the user chooses what to pick. */
export const OrdersToPickList = observer(function OrdersToPickList<
  Order extends OrderToPick<Line>,
  Line extends LineToPick,
>({ store, isReadOnly, shopTitle, tagsOf, actionOf, linePropsOf }: OrdersToPickListProps<Order, Line>) {
  // A ref, because noting the time must not render the list again. Starting at 0 lets the first
  // refusal show its notice.
  const lastNotice = useRef(0);
  useEvent(EventBus, EventTypes.RELOAD_WAITING_PICKING_LIST, () => void store.reloadOrders());
  const { t } = i18n;

  function showNotice() {
    const now = Date.now();
    if (now - lastNotice.current >= NOTICE_PAUSE) toast.show(t('overQuantityAllowed'), 2);
    // Stored even if no notice was shown, so the pause runs from the last refusal. Refusals at 0,
    // 500 and 1000 ms give one notice, and the next can come at 1800 ms at the earliest.
    lastNotice.current = now;
  }

  return (
    <LineChoiceList<Line, HeadToPick<Order>>
      choice={store.choice}
      isReadOnly={isReadOnly}
      pagination={store.pagination}
      ListEmptyComponent={<EmptyView emptyViewType={store.searchKey ? 'SEARCH' : 'NODATA'} />}
      titles={{
        colorName: t('color'),
        sizeName: t('size'),
        invNum: t('_waitPicking.stock'),
        num: t('_waitPicking.planned'),
        pickableNum: t('_waitPicking.pickable'),
      }}
      renderHead={({ order, style }) =>
        style ? (
          <StyleToPickHead style={style} />
        ) : (
          <OrderHead order={order} shopTitle={shopTitle} tags={tagsOf?.(order)} action={actionOf?.(order)} />
        )
      }
      lineProps={(line) => {
        // `locatNames` is taken out because it belongs among the texts in `textAttr`, while the
        // rest is passed on as it is. Without a callback both are empty.
        const { locatNames, ...props } = linePropsOf?.(line) ?? {};
        const { color, size, invNum, planNum, pickableNum, remark, replenishFlag } = line;
        // The planned quantity is passed as `num`, which is why `titles` names that column as
        // planned. `Number` lets the replenishment flag be 1 or '1'; undefined becomes NaN and
        // gives no mark.
        return {
          textAttr: { colorName: color, sizeName: size, invNum, num: planNum, pickableNum, locatNames },
          remark,
          replenishFlag: Number(replenishFlag) === 1,
          ...props,
        };
      }}
      onRefused={({ tooHigh }, isTyped) => {
        // Too high a quantity takes precedence and gets the notice with the pause. Any other
        // refusal is told only if the quantity was typed; otherwise it passes silently.
        if (tooHigh.length) showNotice();
        else if (isTyped) toast.show(t('numCompare0'), 2);
      }}
    />
  );
});

/**
 * Tags and action arrive as finished nodes, since the list has already called `tagsOf` and
 * `actionOf` with the order in its full type.
 */
interface OrderHeadProps {
  order: OrderToPick;
  shopTitle: string;
  tags?: ReactNode;
  action?: ReactNode;
}

function OrderHead({ order, shopTitle, tags, action }: OrderHeadProps) {
  const styles = useStyles(getStyles);
  const { t } = i18n;
  const orderTime = dateUtil.stringFromDate(order.firstOrderTime, dateUtil.shortDayFormatter);
  // The shop is left out if it has the same name as the customer, which already stands in the
  // head. An order with equal names and no remark therefore shows just the salesperson and the
  // order time.
  const infos: InfoItem[] = [
    ...(order.shopName === order.dwName
      ? []
      : [{ title: shopTitle, value: order.shopName, numberOfLines: 2 }]),
    { title: t('salesperson'), value: order.sellerName, numberOfLines: 2 },
    { title: t('orderTime'), value: orderTime, width: 'full' },
    ...(order.remark
      ? [{ title: t('note'), value: order.remark, width: 'full' as const, numberOfLines: 3 }]
      : []),
  ];
  // The cast only satisfies the type check. A status without an entry gives undefined at run time,
  // and the head then shows no payment tag.
  const payStatus = PAY_STATUS[order.payStatus as keyof typeof PAY_STATUS];
  return (
    <View>
      <View style={styles.head}>
        <View style={styles.names}>
          <EText style={styles.name}>{order.dwName}</EText>
          {payStatus && <Tag size="small" {...payStatus} />}
          {tags}
        </View>
        {action}
      </View>
      <EText style={styles.billNo}>{`#${order.orderNos}`}</EText>
      <InfoRow infos={infos} />
    </View>
  );
}

/**
 * The quantities come ready in `style`; nothing is added up here. The replenishment fact is spread
 * in so that it leaves no empty entry when the flag is not set.
 */
function StyleToPickHead({ style }: { style: StyleToPick }) {
  const { styleCode, styleName, fileIds, imgUrls, pickableNum, planNum, replenishFlag } = style;
  return (
    <StyleHead
      picture={{ docIDs: fileIds, urls: imgUrls }}
      code={styleCode}
      name={styleName}
      facts={[
        punctuate`${i18n.t('pickable')}：${pickableNum}`,
        punctuate`${i18n.t('quantityToDeliver')}：${planNum}`,
        ...(replenishFlag ? [i18n.t('_list._tag.replenishment')] : []),
      ]}
    />
  );
}

/**
 * `names` takes the width that the action leaves and wraps, so a long name or many tags move to
 * further rows instead of pushing the button out.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    names: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    billNo: { paddingVertical: 3, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
