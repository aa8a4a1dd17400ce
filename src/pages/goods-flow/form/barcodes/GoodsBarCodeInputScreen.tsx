/*
 * Lets the user enter one barcode per SKU row and hands the rows back to the page that opened it.
 * The table, the scan button in a row and the scanner all work on one store, built from the
 * route's parameters. Nothing reaches the opener before `confirm` calls `completeHandler`, and a
 * repeated code prevents that call.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { SoundToast } from '@client/vek-component/scan/SoundToast';
import { EText } from '@client/vek-component/text/EText';
import { useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ScanButton } from '../ScanButton';
import { ConfirmBar } from '../sku-table/ConfirmBar';
import { type SkuColumn, SkuTable } from '../sku-table/SkuTable';
import { GoodsBarCodeInputStore } from './GoodsBarCodeInputStore';

export function GoodsBarCodeInputScreen({ route: { params } }: ScreenProps<'GoodsBarCodeInput'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // The initialiser runs on the first render only, so entries survive later renders, and changed
  // `params` do not rebuild the store.
  const [store] = useState(() => new GoodsBarCodeInputStore(params));
  const columns = useMemo(
    (): SkuColumn<'code'>[] => [
      {
        field: 'code',
        title: t('barCode'),
        width: 176,
        renderAfter: ({ key }) => (
          <ScanButton onCode={(code) => store.setItemValueForKey(key, 'code', code)} />
        ),
      },
    ],
    [t, store],
  );

  const tellRepeated = (code: string) => SoundToast.fail(t('_goodsForm.repeatedBarcode', { code }));

  // The check for a repeat comes first, so a second scan of the same label does not use up another
  // row. With rows A, empty, empty, scanning B fills the second row, B again is only reported, and
  // C fills the third.
  useScannerCodes((code) => {
    if (store.barcodes.some((other) => other.code === code)) tellRepeated(code);
    else if (store.firstEmpty) store.setItemValueForKey(store.firstEmpty.key, 'code', code);
    else SoundToast.fail(t('_goodsForm.noEmptyBarcode'));
  });

  // Returns false for a repeated code, without having called `completeHandler`.
  function confirm() {
    const { repeatedCode } = store;
    if (repeatedCode) tellRepeated(repeatedCode);
    else params.completeHandler(store.barcodes);
    return !repeatedCode;
  }

  return (
    <HeaderPage titleItem={t('_goods.barcodeSetting')} hasFoot onGoBack={askBeforeLeaving(store)}>
      <EText style={styles.hint}>{t('_goodsForm.barcodeHint')}</EText>
      <SkuTable store={store} skus={store.skus} columns={columns} />
      <ConfirmBar onConfirm={confirm} />
    </HeaderPage>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    hint: {
      textAlign: 'center',
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
  });
