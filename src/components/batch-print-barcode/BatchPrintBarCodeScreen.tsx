import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { useLayoutEffect } from 'react';
import { View } from 'react-native';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useStyles } from '@/theme/withPropsStyles';
import { LabelList } from './LabelList';
import { rowsOfBill } from './labelRows';
import { labelStyles } from './labelStyles';
import { PrintBarCodeByCodeStore } from './PrintBarCodeByCodeStore';

/** The labels of a bill's goods. */
function BillLabels({ route: { params } }: ScreenProps<'BatchPrintBarCode'>) {
  const { t } = useTranslation();
  const styles = useStyles(labelStyles);
  const store = useLocalStore<PrintBarCodeByCodeStore>();
  useLayoutEffect(() => {
    store.clear();
    store.addSKUs(rowsOfBill(params));
    store.markUnchanged();
  }, [store, params]);
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={store.title} onGoBack={askBeforeLeaving(store)} />
      <LabelList store={store} isCompact empty={<EmptyView desc={t('_printing.noLines')} />} />
    </View>
  );
}

export const BatchPrintBarCodeScreen = withLocalStore(BillLabels, PrintBarCodeByCodeStore);
