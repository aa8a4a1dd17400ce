/*
 * Shows groups of picking bills as an expandable checklist with search, sorting and a confirm
 * button. The store holds the groups, the checked ids, the expanded flags and the loaded goods;
 * the view reads them and passes taps back by group and bill index. An expanded group renders its
 * bills, and the goods of a bill are fetched only on request, then arrive as state inside the
 * group. Confirming asks the store for the checked groups and hands them to the host.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { ReserveFlagEnum } from '@client/contract/warehouse';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { Tag } from '@client/vek-component/controls/Tag';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { InfoRow } from '@client/vek-component/layout/InfoRow';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { SearchInput } from '@client/vek-component/list/SearchInput';
import { SortBar } from '@client/vek-component/list/SortBar';
import { pressSortItem } from '@client/vek-component/list/sortItems';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import type { CombineByCustomerStore } from './CombineByCustomerStore';
import { buildCombineGroupKey, type CombineBill, type CombineRow } from './combineGroups';
import { OrderSkuTable, PickedGoodsTable } from './GoodsTable';
import { useShowOrderDetailInMerge } from './useShowOrderDetailInMerge';

interface CombineByCustomerViewProps {
  store: CombineByCustomerStore;
  /** The quantity to show: what was picked, or what is to be picked. */
  numField: 'totalActualNum' | 'totalPlanNum';
  /**
   * The number of checked bills follows the title, e.g. "Combine (3)"; at 0 the title stands
   * alone.
   */
  confirmTitle: string;
  /** Whether the confirm button has to wait. */
  isBusy?: boolean;
  /**
   * Receives groups reduced to their checked bills. Only `combineDetails` is cut: a group of 5
   * bills with 2 checked has 2 entries there, while `billCount` and the totals still describe all
   * 5. The array can be empty, as the button also works with nothing checked.
   */
  onConfirm(groups: readonly CombineRow[]): unknown;
}

/** Picking bills by customer, shop and address. The user checks those to combine. */
export const CombineByCustomerView = observer(function CombineByCustomerView(
  props: CombineByCustomerViewProps,
) {
  const { store, numField, confirmTitle, isBusy, onConfirm } = props;
  const styles = useStyles(getStyles);
  // Read once here and handed to every group, where it decides what loadBill fetches.
  const withOrder = useShowOrderDetailInMerge();
  async function confirm() {
    // Undefined means that the user cancelled the question about hidden groups; the checks then
    // stay as they are. An empty array is truthy and is passed on.
    const groups = await store.groupsToBook();
    if (groups) await onConfirm(groups);
  }
  // Counts bills, not groups: 2 checked in one group and 1 in another give 3. Checked bills that a
  // search hides count too, since checkedGroups also covers the store's `unlisted`, so the number
  // can exceed the checks in view.
  const count = store.checkedGroups.flatMap(({ combineDetails }) => combineDetails).length;
  // Rows are keyed by buildCombineGroupKey, the same key that the store uses for its groups. An
  // empty list is explained as a search without results while there is a search key, and otherwise
  // as missing data.
  return (
    <View style={styles.page}>
      <SearchInput
        placeholder={i18n.t('inputHintBillnoOrCustomer')}
        value={store.searchKey}
        style={styles.search}
        onChange={(text) => store.setSearchKey(text)}
      />
      <SortBar
        items={store.sortOptions}
        onItemClick={(item) => store.setSortOptions(pressSortItem(store.sortOptions, item))}
      />
      <RefreshList
        initFetch
        data={store.list}
        pagination={store.pagination}
        keyExtractor={buildCombineGroupKey}
        ListEmptyComponent={<EmptyView emptyViewType={store.searchKey ? 'SEARCH' : 'NODATA'} />}
        renderItem={({ item, index }) => (
          <Group group={item} index={index} store={store} numField={numField} withOrder={withOrder} />
        )}
      />
      <View style={styles.foot}>
        <ActionButton
          size="large"
          title={count ? `${confirmTitle} (${count})` : confirmTitle}
          disabled={isBusy}
          onPress={confirm}
        />
      </View>
    </View>
  );
});

interface GroupProps extends Pick<CombineByCustomerViewProps, 'store' | 'numField'> {
  group: CombineRow;
  /**
   * Position in `store.list`, which the store's toggles take instead of the group. toggleGroup and
   * toggleBill do nothing if no row has that position.
   */
  index: number;
  /**
   * Whether showing a bill's goods also loads the progress of its order.
   */
  withOrder: boolean;
}

/**
 * Has to be an observer itself: the checks live in a set of the store and not in `group`, so
 * checking a bill leaves the props as they were.
 */
const Group = observer(function Group({ group, index, store, numField, withOrder }: GroupProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // `__expand` belongs to the display, not to the bills, and is switched by toggleExpand. Shop and
  // address may be missing; `filter(Boolean)` drops the empty one, so that no separator is left
  // over.
  const { bizOwnerName, shopName, address, billCount, __expand } = group;
  // With 1 of 3 bills checked this is "mixed", and a tap then checks all 3, since toggleGroup
  // clears a group only when the value is true.
  const isChecked = store.isGroupChecked(group);
  return (
    <View style={styles.group}>
      <View style={styles.line}>
        <Pressable
          role="checkbox"
          aria-label={bizOwnerName}
          aria-checked={isChecked}
          style={styles.check}
          onPress={() => store.toggleGroup(index)}
        >
          <CheckBox checked={isChecked} />
        </Pressable>
        <Pressable
          role="button"
          aria-expanded={Boolean(__expand)}
          style={styles.head}
          onPress={() => store.toggleExpand(index)}
        >
          <View style={styles.texts}>
            <EText style={styles.name}>{bizOwnerName}</EText>
            <EText style={styles.fact}>{[shopName, address].filter(Boolean).join(' · ')}</EText>
            <EText style={styles.fact}>
              {`${billCount}${i18n.t('billCountSuffix', { count: billCount })}${group[numField]}${i18n.t('piecesSuffix')}`}
            </EText>
          </View>
          <IconFont
            name="youjiantou"
            size={18}
            color={colors.secondaryInfoColor}
            style={__expand && styles.turned}
          />
        </Pressable>
      </View>
      {__expand &&
        group.combineDetails.map((bill, billIndex) => (
          <Bill
            key={bill.pickingBillId}
            bill={bill}
            num={bill[numField]}
            isChecked={store.isChecked(bill)}
            state={group.__billState?.[bill.pickingBillId]}
            onCheck={() => store.toggleBill(index, billIndex)}
            onShowGoods={() => store.loadBill(bill.pickingBillId, withOrder)}
          />
        ))}
    </View>
  );
});

interface BillProps {
  bill: CombineBill;
  /**
   * The quantity that `numField` selects, looked up by Group so that Bill need not know which one
   * is shown.
   */
  num: number;
  isChecked: boolean;
  /**
   * What loadBill has stored for this bill, undefined until then. The type is that of one entry in
   * the group's record, which is keyed by pickingBillId.
   */
  state?: NonNullable<CombineRow['__billState']>[string];
  onCheck(): void;
  /**
   * Returns the promise of loadBill, which resolves after a failure too, as the store catches the
   * error and shows it.
   */
  onShowGoods(): unknown;
}

/**
 * Needs no observer, because Group reads the store and passes plain values. `state` decides what
 * follows the facts: without `pickingRows` there is a button to load the goods, which also remains
 * for another try after a failed load. An empty array is truthy, so a bill without goods gets its
 * table and not the button again. The order section needs `skuRows`, which stays undefined when
 * the bill was loaded without its order.
 */
function Bill({ bill, num, isChecked, state, onCheck, onShowGoods }: BillProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  return (
    <View style={styles.bill}>
      <View style={styles.line}>
        <Pressable
          role="checkbox"
          aria-label={bill.pickingBillNo}
          aria-checked={isChecked}
          style={styles.check}
          onPress={onCheck}
        >
          <CheckBox checked={isChecked} />
        </Pressable>
        <View style={styles.texts}>
          <View style={styles.billNo}>
            <EText style={styles.name}>{bill.pickingBillNo}</EText>
            {bill.reserveFlag === ReserveFlagEnum.Reserved && (
              <Tag size="small" type="outline" title={i18n.t('reservedTag')} color={colors.blueColor} />
            )}
          </View>
          <InfoRow
            infos={[
              { title: i18n.t('pickingStaff'), value: bill.assignStaffName },
              { title: i18n.t('quantity'), value: num },
              {
                title: i18n.t('pickingUpdatedTime'),
                value: dateUtil.stringFromDate(bill.pickFinishTime, dateUtil.shortDayFormatter),
                width: 'full',
              },
            ]}
          />
        </View>
      </View>
      {state?.pickingRows ? (
        <PickedGoodsTable rows={state.pickingRows} />
      ) : (
        <View style={styles.goods}>
          <ActionButton
            type="filled"
            title={i18n.t('combinedGoodsList')}
            buttonProps={{ hitSlop: 4 }}
            onPress={onShowGoods}
          />
        </View>
      )}
      {state?.skuRows && (
        <>
          <EText style={styles.caption}>{i18n.t('order_detail_section_title')}</EText>
          <OrderSkuTable rows={state.skuRows} />
        </>
      )}
    </View>
  );
}

/**
 * The left padding of 44 in `goods` repeats the width of `check`, so that the button starts below
 * the bill's texts and not below its checkbox; change both together. `turned` rotates the arrow of
 * an expanded group by a quarter turn.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    search: { marginHorizontal: space.hSpacingSm, marginVertical: 6 },
    foot: { padding: 10 },
    group: { borderBottomWidth: 8, borderBottomColor: colors.primaryGroupBackgroundColor },
    line: { flexDirection: 'row' },
    check: { width: 44, minHeight: 44, alignItems: 'center', paddingTop: 12 },
    head: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingRight: space.hSpacingSm },
    texts: { flex: 1, gap: 2, paddingVertical: 10 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    turned: { transform: [{ rotate: '90deg' }] },
    bill: {
      marginLeft: 12,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
    },
    billNo: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    goods: { alignItems: 'flex-start', paddingLeft: 44, paddingBottom: 10 },
    caption: {
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 6,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
  });
