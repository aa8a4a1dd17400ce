/*
 * Lists past batch adjustments, each as a block that can be opened to show a table of the old and
 * new values. The store supplies the records and the detail rows, and a toggle goes back to the
 * store, which holds the expanded state on the list item.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { AdjustType } from '@client/contract/goods';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { term } from '@/core/params/term';
import { type AdjustmentItem, GoodsBatchAdjustHistoryStore } from './GoodsBatchAdjustHistoryStore';
import { NormalFormView } from './NormalFormView';

function AdjustHistory() {
  const { t } = useTranslation();
  const store = useLocalStore<GoodsBatchAdjustHistoryStore>();
  // These four headings become the first row of the table, so their order has to match the cells
  // from detailRowsOf.
  const head = [term.styleNumName, t('type'), t('_goodsList.before'), t('_goodsList.after')];

  function renderRecord({ item }: { item: AdjustmentItem }) {
    // A collapsed record passes undefined as its details, so its rows aren't built until it is
    // opened. The toggle hands over a copy with the flag reversed and leaves the item itself
    // untouched.
    const { originData: record, isExpand } = item;
    // A style can occur in several details, so distinct ids are counted: five details about two
    // styles give 2.
    const count = new Set(record.details.map(({ styleid }) => styleid)).size;
    return (
      <NormalFormView
        title={item.title}
        subTitles={[record.optime, record.opname, t('_goodsList.styleCount', { count })]}
        tag={t(String(record.adjustType) === AdjustType.discount ? 'discount' : 'price')}
        details={isExpand ? [head, ...store.detailRowsOf(record)] : undefined}
        onToggle={() => store.updateItemPropsForItem({ ...item, isExpand: !isExpand })}
      />
    );
  }

  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('adjustmentHistory')} />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
        <PageTableView store={store} onRenderItemHandler={renderRecord} />
      </PaneSafeAreaView>
    </View>
  );
}

export const GoodsBatchAdjustHistoryScreen = withLocalStore(AdjustHistory, GoodsBatchAdjustHistoryStore);

const styles = StyleSheet.create({ page: { flex: 1 } });
