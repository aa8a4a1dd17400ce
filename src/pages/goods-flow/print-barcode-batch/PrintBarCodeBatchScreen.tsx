/*
 * Shows the page on which labels are gathered for printing, either as a list of lines or as the
 * grid of one picked style. The store decides which: the grid is there while colorsizeDetailMap
 * has rows, and the list returns once they are cleared. Styles from the route go straight into the
 * list, while a style picked by hand passes through the grid first.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { LabelList } from '@/components/batch-print-barcode/LabelList';
import { labelStyles } from '@/components/batch-print-barcode/labelStyles';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useStyles } from '@/theme/withPropsStyles';
import { PrintBarCodeBatchStore } from './PrintBarCodeBatchStore';
import { StyleGrid } from './StyleGrid';

const StyleLabels = observer(function StyleLabels({ navigation, route }: ScreenProps<'PrintBarCodeBatch'>) {
  const { t } = useTranslation();
  const styles = useStyles(labelStyles);
  const store = useLocalStore<PrintBarCodeBatchStore>();
  const styleIds = route.params?.styleIds;
  const hasGrid = store.colorsizeDetailMap.size > 0;
  // True from the first render if the route brings styles, so that the empty view with its pick
  // button does not appear before they are listed.
  const [isLoading, setLoading] = useState(Boolean(styleIds));
  // addStyles lists the styles it found before it rejects for a missing one, so the alert can
  // appear over a filled list. The loading mark is cleared in either case.
  useEffect(() => {
    if (!styleIds) return;
    store
      .addStyles(styleIds)
      .catch(alertHelper.alert)
      .finally(() => setLoading(false));
  }, [store, styleIds]);

  const pickStyle = () =>
    navigation.navigate('SelectMats', {
      mode: 'singleChoose',
      // Only the first chosen style counts, and an empty choice opens nothing.
      onChoose: ([style]) => style && runWithLoading(() => store.openGrid(style.id)),
    });

  // The header has its add button only beside the list; the open grid has one of its own, which
  // moves its rows to the list.
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={store.title}
        onGoBack={askBeforeLeaving(store)}
        rightItem={hasGrid ? undefined : t('addButton')}
        onRightItemClick={pickStyle}
      />
      {hasGrid ? (
        <StyleGrid store={store} />
      ) : (
        <LabelList
          store={store}
          onPrinted={route.params?.onPrinted}
          empty={
            isLoading ? undefined : (
              <EmptyView
                desc={t('_printing.noGoods')}
                actionTitle={t('_goods.goodsChoose')}
                onActionHandler={pickStyle}
              />
            )
          }
        />
      )}
    </View>
  );
});

export const PrintBarCodeBatchScreen = withLocalStore(StyleLabels, PrintBarCodeBatchStore);
