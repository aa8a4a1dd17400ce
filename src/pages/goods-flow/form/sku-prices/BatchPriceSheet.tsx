import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SkuPriceField } from '../items/skuPriceRows';
import type { Sku } from '../sku-table/skuAxes';
import { isTypedNumber } from '../sku-table/typedNumber';
import type { SkuPriceEditStore } from './SkuPriceEditStore';

/** Sets prices for all rows of the colour or size of `sku`. */
export function BatchPriceSheet({ store, sku }: { store: SkuPriceEditStore; sku: Sku }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const [prices, setPrices] = useState<Partial<Record<SkuPriceField, string>>>({});

  function save() {
    store.setBatchPrice(sku, prices);
    slideModal.hide();
  }

  return (
    <View style={styles.sheet}>
      <EText style={styles.title}>{`${t('setAllPrices')} · ${sku[`${store.mode}Name`]}`}</EText>
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.fields}>
        {store.priceItems.map(({ field, title, readOnly }) => (
          <FormEditCell
            key={field}
            type="input"
            title={title}
            value={prices[field] ?? ''}
            placeholder={readOnly ? '' : t('enterPrice')}
            keyboardType="numeric"
            disabled={readOnly}
            onInput={(text) => isTypedNumber(text) && setPrices((old) => ({ ...old, [field]: text }))}
            testID={`batch_${field}`}
          />
        ))}
      </ScrollView>
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: t('cancel'), onPress: () => void slideModal.hide() },
          { text: t('save'), kind: 'main', onPress: save },
        ]}
      />
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    sheet: { flexShrink: 1, backgroundColor: colors.primaryBackgroundColor },
    title: {
      padding: space.hSpacingSm,
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      textAlign: 'center',
      color: colors.primaryInfoColor,
    },
    fields: { flexGrow: 0 },
    buttons: { paddingVertical: 8, paddingHorizontal: space.hSpacingSm },
  });
