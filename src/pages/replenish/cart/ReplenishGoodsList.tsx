/*
 * Shows the cart as one flat list and sends every change to `ReplenishCartStore`. The page
 * observes the store: a tick, a quantity or a remark replaces the store's sections, and the page
 * renders again from them. Loading runs on mount, on pull to refresh and on retry. Saving turns
 * the sections into orders, sends them, loads the cart again and, if this attempt made the orders,
 * opens the success dialog.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { isRefusal } from '@client/base/request/KWError';
import { permissionMap } from '@client/contract/permissions';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { SwipeCell } from '@client/vek-component/list/SwipeCell';
import {
  batchCreatInputInfo,
  type InputInfo,
  type InputNode,
} from '@client/vek-component/number-input/batchCreatInputInfo';
import { NumberInput } from '@client/vek-component/number-input/NumberInput';
import { NumberInputProvider } from '@client/vek-component/number-input/NumberInputProvider';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { CheckBar } from '@/components/check-bar/CheckBar';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { SensitiveStore } from '@/core/params/SensitiveStore';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import { CartHead } from './CartHead';
import { CartRemark } from './CartRemark';
import { type CartLine, type CartSection, ordersOf, summaryOf } from './cartSections';
import { GoodsListCarItem } from './GoodsListCarItem';
import { ReplenishCartStore } from './ReplenishCartStore';
import { showReplenishSuccessModal } from './showReplenishSuccessModal';

/**
 * The first or last row of a provider. Both carry the whole section, since the head needs its
 * name, tick and total, and the remark needs its `rem` and `dwId`.
 */
interface SectionRow {
  type: 'head' | 'remark';
  key: string;
  section: CartSection;
}

interface LineRow {
  type: 'line';
  key: string;
  line: CartLine;
  /**
   * Links the quantity field to the others on the page. Unset if the input info has no node at
   * this place.
   */
  input?: InputNode;
}

/**
 * Flattens the sections for the list: two providers with two lines and one line give seven rows,
 * namely head, line, line, remark, head, line, remark. Input nodes are found by position, so
 * `sections` must be the same array, in the same order, from which the input info was built. The
 * prefixes keep the keys of head and remark apart, as both are made from `dwId`.
 */
const rowsOf = (sections: readonly CartSection[], { infoArr }: InputInfo): (SectionRow | LineRow)[] =>
  sections.flatMap((section, position) => [
    { type: 'head', key: `head_${section.dwId}`, section },
    ...section.data.map((line, index) => ({
      type: 'line' as const,
      key: line.detailId,
      line,
      input: infoArr[position]?.children[index],
    })),
    { type: 'remark', key: `remark_${section.dwId}`, section },
  ]);

/** The cart: goods to buy or to return, by provider. Saving it makes their orders and return notices. */
export const ReplenishGoodsList = observer(function ReplenishGoodsList({
  navigation,
}: ScreenProps<'ReplenishList'>) {
  const store = useGlobalData(ReplenishCartStore);
  const { t } = useTranslation();
  const { is_styleproviderid: canShowProvider } = useGlobalData(SensitiveStore);
  const { saleCondtion } = permissionMap.goodsManage;
  const haveGoodsSaleConditionAuth = useGlobalData(PermissionSvc).hasPermission(saleCondtion.id);
  const { sections } = store;
  // Built from the very sections that are passed to `rowsOf` below, because nodes and lines are
  // matched by index.
  const inputs = batchCreatInputInfo(sections, 'data');
  const selected = sections.filter(({ isSelected }) => isSelected);

  // The stable identity makes the effect below run on mount and not after each render. `void`
  // drops the promise, since an effect may return nothing but a cleanup function.
  const load = useCallback(() => void runWithLoading(() => store.load()), [store]);
  useEffect(load, [load]);

  // The store loads the cart again after the deletion, so the line needn't be taken out of the
  // list here.
  const remove = ({ detailId }: CartLine) =>
    runWithLoading(() => store.remove(detailId), { success: t('recordOrGoodsDeleted') });

  // `ordersOf` skips providers that aren't ticked and lines with quantity 0. A ticked provider
  // whose lines are all 0 therefore leads to the same message as no tick at all.
  async function save() {
    const orders = ordersOf(sections);
    if (!orders.length) return toast.show(t('chooseGoodsFirst'));
    const outcome = await runWithLoading(() => store.save(orders));
    // If only the response was lost, the user saves the same cart again and is told that it is stored.
    if (!outcome.ok && !isRefusal(outcome.error)) return;
    // A colleague may have changed a refused cart.
    store.load().catch((error) => kwlog(`load the cart: ${error}`));
    // A refusal gets this far too, after the reload has been started. The dialog is for `true`
    // alone: `false` means that an earlier attempt had already made the orders.
    if (!outcome.value) return;
    // The summary is taken from `orders`, which were fixed before the request, because the reload
    // started above may replace the sections at any moment. Lines of 3 and 2 of one style and -4
    // of another count as one style ordered and one returned.
    showReplenishSuccessModal({
      info: summaryOf(orders),
      viewReturnFactoryNoti: () => navigation.navigate('FactoryReturnNoti'),
      viewPurchaseOrder: () => navigation.navigate('BillCenter', { type: BillCenterItemType.purchageOrder }),
      goback: () => navigation.goBack(),
      // The cart is still the current page once the dialog has closed, so there is nothing to do.
      continueReplenish: () => {},
    });
  }

  // `type` decides the row's shape: once lines have been handled, what remains is a head or a
  // remark, and both have a section.
  function renderRow({ item: row }: { item: SectionRow | LineRow }) {
    if (row.type === 'line') return renderLine(row);
    const { section } = row;
    if (row.type === 'head') {
      return (
        <CartHead
          section={section}
          canShowProvider={canShowProvider}
          onPress={() => store.changeSection(section.dwId, { isSelected: !section.isSelected })}
        />
      );
    }
    return <CartRemark value={section.rem} onChange={(rem) => store.changeSection(section.dwId, { rem })} />;
  }

  // The quantity changes by `detailId`, which the store looks up across all sections, so the line
  // needn't know its provider. Style, colour and size together label the field for screen readers.
  function renderLine({ line, input }: LineRow) {
    const colorAndSize = joinTexts([line.colorName, line.sizeName], ' / ');
    return (
      <SwipeCell
        resetKey={line.detailId}
        rightItems={[{ key: 'delete', text: t('deleteRow'), type: 'delete' }]}
        onSwipeItemClick={() => remove(line)}
      >
        <GoodsListCarItem
          haveGoodsSaleConditionAuth={haveGoodsSaleConditionAuth}
          data={{
            styleId: line.styleId,
            styleCode: line.styleCode,
            colorAndSize,
            unsend: line.oweNum,
            availableInv: line.availableInvNum,
            chooseNum: (
              <NumberInput
                isNarrow
                isFastToNext
                fieldKey={line.detailId}
                accessibilityLabel={`${line.styleCode} ${colorAndSize}`}
                inputInfo={input}
                value={line.orderNum}
                onChange={(change) => store.changeQuantity(line.detailId, change)}
              />
            ),
          }}
        />
      </SwipeCell>
    );
  }

  // Until the first load has ended, `state` is unset and an empty list shows no message, so the
  // cart isn't called empty too early. The bar's checkbox ticks all unless all are ticked: with 2
  // of 3 selected, 2 < 3 selects every provider, and with 3 of 3 it clears them.
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('cart')} />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
        <NumberInputProvider info={inputs}>
          <RefreshListView
            hasNumberInputs
            data={rowsOf(sections, inputs)}
            keyExtractor={({ key }) => key}
            getItemType={({ type }) => type}
            renderItem={renderRow}
            onHeaderRefresh={load}
            ListEmptyComponent={
              store.state === 'failed' ? (
                <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={load} />
              ) : store.state ? (
                <EmptyView desc={t('_replenish.emptyCart')} />
              ) : undefined
            }
          />
        </NumberInputProvider>
        {sections.length > 0 && (
          <CheckBar
            count={selected.length}
            isAllChecked={selected.length === sections.length}
            onCheckAll={() => store.selectAll(selected.length < sections.length)}
            actions={[{ title: t('save'), run: save }]}
          />
        )}
      </PaneSafeAreaView>
    </View>
  );
});

const styles = StyleSheet.create({ page: { flex: 1 } });
