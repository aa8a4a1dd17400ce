import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { computed } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BillBasicPersonalView } from '../widgets/form/BillBasicPersonalView';
import { Figure } from '../widgets/goods/Figure';
import { showsMoney } from '../widgets/goods/SkuListCell';
import type { BillFormProps } from './BillFormConfig';
import { BillItemSection } from './BillItemSection';
import { GoodsBar } from './GoodsBar';
import { RFIDModeSwitch } from './RFIDModeSwitch';
import { useBillSmartCodeGuide } from './useBillSmartCodeGuide';

type StoreProps = Pick<BillFormProps, 'store'>;

/** What stands above a bill's goods rows. */
export const BillFormHead = observer(function BillFormHead({ store, config }: BillFormProps) {
  const styles = useStyles(getStyles);
  const { staffItem: staff, basicPersonalItems } = store;
  const sharesRow = Boolean(config.onPriceTypePress && staff && basicPersonalItems.includes(staff));
  const items = [...store.basicItems, ...basicPersonalItems.filter((item) => !sharesRow || item !== staff)];
  const pickStaff = () => staff && (staff.handler ?? config.pickers?.[staff.key])?.(staff, store);

  return (
    <View>
      <BillItemSection store={store} items={items} options={config} />
      {config.onPriceTypePress && (
        <BillBasicPersonalView
          isShowStaff={sharesRow}
          staffName={store.staffName}
          priceTypeName={store.priceTypeName}
          isApplyPrice={store.isApplyPrice}
          onStaffItemClick={staff?.disabled ? undefined : pickStaff}
          onPriceTypeItemClick={config.onPriceTypePress}
        />
      )}
      <View style={styles.goods}>
        {config.goodsBar?.onRFIDClick && <RFIDModeSwitch store={store} />}
        {config.goodsBar && <GoodsBar store={store} config={config} />}
        {config.goodsBar && !config.goodsBar.onlyWantMode && <ScannerGuide numOfRows={items.length} />}
        {config.goodsHead}
        <ColumnHeads store={store} />
      </View>
    </View>
  );
});

function ScannerGuide({ numOfRows }: { numOfRows: number }) {
  useBillSmartCodeGuide('billSmartCodeGuide', numOfRows);
  return null;
}

const ColumnHeads = observer(function ColumnHeads({ store }: StoreProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const styleCount = useMemo(() => computed(() => store.spus.length), [store]).get();
  if (!styleCount) return null;
  return (
    <View style={styles.row}>
      <EText style={[styles.caption, styles.grow]}>{t('_billing.styleCount', { count: styleCount })}</EText>
      <Figure column="num" value={t('num')} style={styles.caption} />
      {showsMoney(store) && (
        <>
          <Figure column="price" value={t('price')} style={styles.caption} />
          <Figure column="total" value={t('money')} style={styles.caption} />
        </>
      )}
    </View>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    goods: { marginTop: 8, backgroundColor: colors.primaryBackgroundColor },
    row: {
      minHeight: 32,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: space.hSpacingSm,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
    },
    grow: { flex: 1 },
    caption: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
  });
