import { useGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { useGuardedPress } from '@client/base/util/useGuardedPress';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { computed } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { SmartScannerStore } from '@/core/scan/SmartScannerStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BillTool } from '../tools/BillTool';
import { BillBasicPersonalView } from '../widgets/form/BillBasicPersonalView';
import { BillGoodsAddView } from '../widgets/goods/BillGoodsAddView';
import { Figure } from '../widgets/goods/Figure';
import { showsMoney } from '../widgets/goods/SkuListCell';
import type { BillFormProps } from './BillFormConfig';
import { BillItemSection } from './BillItemSection';
import { useBillSmartCodeGuide } from './useBillSmartCodeGuide';

const RFID_SWITCH_MS = 2000;

type StoreProps = Pick<BillFormProps, 'store'>;

/** What stands above a bill's goods rows. */
export const BillFormHead = observer(function BillFormHead({ store, config }: BillFormProps) {
  const styles = useStyles(getStyles);
  const { staffItem: staff, basicPersonalItems } = store;
  const { RFIDBill, isRFIDManual } = store.usertStore;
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
        {RFIDBill && isRFIDManual && <RFIDModeSwitch store={store} />}
        {config.goodsBar && <GoodsBar store={store} config={config} />}
        {config.goodsBar && !config.goodsBar.onlyWantMode && <ScannerGuide numOfRows={items.length} />}
        <ColumnHeads store={store} />
      </View>
    </View>
  );
});

const GoodsBar = observer(function GoodsBar({ store, config }: BillFormProps) {
  const { t } = useTranslation();
  const { currConnScanner } = useGlobalData(SmartScannerStore);
  const { isCheckAccount, isPDA, RFIDBill } = store.usertStore;

  function turnScanner() {
    store.setGoodsWanted(!store.goodsWanted);
    toast.show(`${t('yHXc/g')}${store.goodsWanted ? t('goodsTake') : t('goodsReturn')}`);
  }

  return (
    <BillGoodsAddView
      leftViews={<BillTool store={store} />}
      scanHidden={isCheckAccount}
      smartCodeShow={Boolean(currConnScanner) || isPDA}
      goodsWanted={store.goodsWanted}
      rfid={RFIDBill && Boolean(config.goodsBar?.onRFIDClick)}
      onSmartCodeClick={turnScanner}
      {...config.goodsBar}
    />
  );
});

function ScannerGuide({ numOfRows }: { numOfRows: number }) {
  useBillSmartCodeGuide('billSmartCodeGuide', numOfRows);
  return null;
}

const RFIDModeSwitch = observer(function RFIDModeSwitch({ store }: StoreProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const { press } = useGuardedPress(() => store.setRFIDMode(!store.isRFIDMode), RFID_SWITCH_MS);
  return (
    <Pressable role="button" hitSlop={4} style={[styles.row, styles.mode]} onPress={() => press()}>
      <EText style={[styles.caption, styles.grow]}>{store.isRFIDMode ? t('Vdee9Q') : t('evAMWA')}</EText>
      <EText style={[styles.caption, styles.link]}>{t('ueydTA')}</EText>
      <IconFont name="transfer" size={16} color={colors.navKeyInfoColor} />
    </Pressable>
  );
});

const ColumnHeads = observer(function ColumnHeads({ store }: StoreProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const styleCount = useMemo(() => computed(() => store.spus.length), [store]).get();
  if (!styleCount) return null;
  return (
    <View style={styles.row}>
      <EText style={[styles.caption, styles.grow]}>{`${t('9FY/XA')}${styleCount}${t('O5jNIQ')}`}</EText>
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
    mode: { minHeight: 36, gap: 4, borderTopWidth: 0 },
    grow: { flex: 1 },
    caption: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    link: { color: colors.navKeyInfoColor },
  });
