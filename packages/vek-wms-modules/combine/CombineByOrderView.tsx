/*
 * Shows a searchable list of orders, filtered by date, and hands the pressed one to `onChoose`.
 * `withLocalStore` supplies a CombineSendByOrderStore, which the view fills from its props before
 * the list first fetches. From then on the search bar writes the search key and the dates to the
 * store, and the list draws the store's rows. The view itself merges and sends nothing: the caller
 * gets the row and a callback that reloads the list.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import type { Period } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import { type Theme, useStyles } from '@client/base/theme/theme';
import type { PickingOrderRow } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { InfoRow } from '@client/vek-component/layout/InfoRow';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { CombineSendByOrderStore } from './CombineSendByOrderStore';
import { resolveOrderMatch } from './resolveOrderMatch';

/**
 * Apart from `onChoose` and `period`, the props are copied to the store under their own names, so
 * a prop added here needs a store field of the same name.
 */
interface CombineByOrderViewProps extends Pick<CombineSendByOrderStore, 'invId'> {
  /**
   * Selects the store's filter and also which quantity the rows show.
   */
  isBeforePicking?: boolean;
  orderType?: Id;
  shopIds?: string;
  /** The days to start with. */
  period: Period;
  /** `reload` loads the list again. */
  onChoose(order: PickingOrderRow, reload: () => void): void;
}

/** The orders whose picking bills can be combined. */
export const CombineByOrderView = withLocalStore(
  observer(function CombineByOrderView({ onChoose, period, ...scope }: CombineByOrderViewProps) {
    const store = useLocalStore<CombineSendByOrderStore>();
    // The initializer runs during the first render, before RefreshList mounts, so the first fetch
    // already has the scope and the dates. Later changes of these props do not reach the store. An
    // omitted prop is not a key of `scope`, so the store's default stays.
    useState(() => Object.assign(store, scope, { date: period }));
    const styles = useStyles(getStyles);
    // Nothing may be picked yet before picking, so the planned number is shown there instead of
    // the picked one.
    const numField = scope.isBeforePicking ? 'totalPlanNum' : 'totalActualNum';
    return (
      <View style={styles.page}>
        <ListSearchBar
          filterHidden
          showDate
          showAllDate
          placeholder={i18n.t('inputHintBillnoOrCustomer')}
          value={store.searchKey}
          date={store.date}
          onChangeText={(text) => store.setSearchKey(text)}
          onDateChange={(range) => store.setDate(range)}
        />
        <RefreshList
          initFetch
          data={store.list}
          pagination={store.pagination}
          keyExtractor={({ id }) => id}
          ListEmptyComponent={<EmptyView emptyViewType={store.searchKey ? 'SEARCH' : 'NODATA'} />}
          renderItem={({ item: order }) => {
            // `show` decides whether the rest is drawn at all, `matched` only its colour. With a
            // number of 5 and a `restNum` of 8, a shown rest reads "5 / 8", and " / 8" is orange
            // if the two do not match.
            const { show, matched } = resolveOrderMatch(order[numField], order.restNum);
            return (
              <Pressable
                role="button"
                style={styles.order}
                onPress={() => onChoose(order, () => void store.reload())}
              >
                <View style={styles.head}>
                  <EText style={styles.name}>{order.dwName}</EText>
                  <EText style={styles.num}>
                    {order[numField]}
                    {show && (
                      <EText style={[styles.rest, !matched && styles.short]}>{` / ${order.restNum}`}</EText>
                    )}
                  </EText>
                </View>
                <InfoRow
                  infos={[
                    { title: i18n.t('billNo'), value: order.billNo },
                    { title: i18n.t('shopField'), value: order.shopName },
                    { title: i18n.t('_sendGoods.lists'), value: order.billCount },
                    ...(order.remark
                      ? [{ title: i18n.t('remark'), value: order.remark, width: 'full' }]
                      : []),
                  ]}
                />
              </Pressable>
            );
          }}
        />
      </View>
    );
  }),
  CombineSendByOrderStore,
);

/**
 * `short` sets just a colour and comes after `rest` in the style array, so it replaces that colour
 * and keeps the size and weight.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    order: {
      paddingVertical: 10,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    head: { flexDirection: 'row', gap: 8 },
    name: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    num: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    rest: { fontSize: fonts.sizeAssist, fontWeight: '400', color: colors.secondaryInfoColor },
    short: { color: colors.orangeColor },
  });
