/*
 * Draws a saved bill from its store: placeholder rows while there is no data, a message with a
 * retry button if loading failed, and otherwise one list with the head, the goods and the foot.
 * Which styles are folded is kept here and not in the store; a row reports a toggle, and the list
 * data is built anew from the store and that set.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { FREE_POSITION, RecycledList } from '@client/vek-component/list/RecycledList';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import type { ListRenderItem } from '@shopify/flash-list';
import { observer } from 'mobx-react-lite';
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BillFoot, type BillFootProps } from './BillFoot';
import { BillGoodsRow, type GoodsRow, goodsRows } from './BillGoodsRow';
import { BillHead, type BillHeadProps } from './BillHead';

const keyOf = ({ key }: GoodsRow) => key;
/**
 * Lets the list reuse a row's view only for rows of the same type.
 */
const typeOf = ({ type }: GoodsRow) => type;

/** A saved bill as one scrolling list, with its loading and failed states. Goods rows are recycled. */
export const BillContent = observer(function BillContent({
  onRetry,
  ...props
}: BillHeadProps & BillFootProps & { onRetry(): void }) {
  const { store, browserMode } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const [folded, setFolded] = useState<ReadonlySet<string>>(new Set());

  const toggle = useCallback(
    (styleId: string) =>
      setFolded((old) => {
        // A copy, since React skips the update when it gets the same set back. `delete` tells
        // whether the id was there: from {a, b}, toggling b gives {a}, and toggling c gives {a, b,
        // c}.
        const next = new Set(old);
        return next.delete(styleId) ? next : next.add(styleId);
      }),
    [],
  );
  // Keeps its identity while folding, because `toggle` never changes and `folded` isn't a
  // dependency.
  const renderRow: ListRenderItem<GoodsRow> = useCallback(
    ({ item }) => <BillGoodsRow store={store} row={item} browserMode={browserMode} onToggle={toggle} />,
    [store, browserMode, toggle],
  );

  // Data is tested before the error, so a failed reload leaves the bill loaded earlier on screen.
  if (!store.data) {
    return (
      <View style={styles.content}>
        {store.loadError ? (
          <EmptyView
            emptyViewType="FAILED"
            desc={store.loadError.message}
            actionTitle={t('retry')}
            onActionHandler={onRetry}
          />
        ) : (
          <LoadingRows />
        )}
      </View>
    );
  }
  return (
    <View style={styles.content}>
      <RecycledList
        data={goodsRows(store, folded)}
        renderItem={renderRow}
        keyExtractor={keyOf}
        getItemType={typeOf}
        maintainVisibleContentPosition={FREE_POSITION}
        ListHeaderComponent={<BillHead {...props} />}
        ListFooterComponent={<BillFoot {...props} />}
      />
    </View>
  );
});

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({ content: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor } });
