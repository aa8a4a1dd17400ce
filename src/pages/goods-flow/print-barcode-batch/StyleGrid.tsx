/*
 * Draws the grid in which the quantities of one style are entered before its lines join the print
 * list. A shared row on top sets all colours and sizes together, and the rows below set one each;
 * both write to the store, whose changed details redraw the grid. The add button moves the filled
 * rows to the list, while closing the grid discards them.
 */
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { FocusChain } from '@client/vek-component/number-keys/FocusChain';
import { KeyboardAvoidScrollView } from '@client/vek-component/number-keys/KeyboardAvoidScrollView';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { View } from 'react-native';
import { labelStyles } from '@/components/batch-print-barcode/labelStyles';
import { PrintBarCodeSPUHeader } from '@/components/batch-print-barcode/PrintBarCodeSPUHeader';
import { SKUListCell } from '@/components/batch-print-barcode/SKUListCell';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { useStyles } from '@/theme/withPropsStyles';
import type { PrintBarCodeBatchStore } from './PrintBarCodeBatchStore';

/** The colours and sizes of the style that is being added, with their stock. */
export const StyleGrid = observer(function StyleGrid({ store }: { store: PrintBarCodeBatchStore }) {
  const { t } = useTranslation();
  const styles = useStyles(labelStyles);
  const { detailData } = store;
  const { details, totalNum } = detailData;
  // The initialiser runs once, so the cells share one chain across renders. A new chain on each
  // render would lose what the cells have registered with it.
  const [chain] = useState(() => new FocusChain());
  const all = { key: 'all' };
  // The order in which the cells follow each other: the shared row, then the details as displayed.
  // It has to match the order on the screen.
  const rows = () => [all, ...details];
  // The shared row has a number only while every detail still agrees with it. After 2 for all, it
  // shows 2; once one row is changed to 3, it gets undefined, because no single number is true for
  // all.
  const sharedNum = details.every(({ num }) => num === detailData.num) ? detailData.num : undefined;
  // takeGrid returns false if no row has a quantity. The grid then stays open, and the toast asks
  // for one.
  return (
    <>
      <View style={styles.list}>
        <View style={pageColumn}>
          <PrintBarCodeSPUHeader
            spu={detailData}
            totalNum={totalNum}
            onCloseClick={() => store.closeGrid()}
          />
          <SKUListCell
            item={{ ...all, num: sharedNum }}
            title={t('all')}
            chain={chain}
            rows={rows}
            onChange={(value, replace) => store.addColorSizeNumForKey('', value, replace)}
          />
        </View>
        <KeyboardAvoidScrollView
          data={details}
          keyExtractor={({ key }) => key}
          contentContainerStyle={pageColumn}
          renderItem={({ item }) => (
            <SKUListCell
              item={item}
              chain={chain}
              rows={rows}
              fact={`${t('stock')} ${item.invnum || 0}`}
              onChange={(value, replace) => store.addColorSizeNumForKey(item.key, value, replace)}
            />
          )}
        />
      </View>
      <FootBar>
        <Button
          kind="main"
          text={t('addButton')}
          style={styles.foot}
          onPress={() => store.takeGrid() || toast.show(t('enterPrintQuantity'))}
        />
      </FootBar>
    </>
  );
});
