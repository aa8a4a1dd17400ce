import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { ServerBillType } from '@client/contract/bills';
import type { UniCodeBill } from '@client/contract/scan';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { InfoRow } from '@client/vek-component/layout/InfoRow';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { isReturnBill } from '@/core/scan/uniCodes';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { UnicodeDetailStore } from './UnicodeDetailStore';

/** Text keys by server bill type. Other kinds are shown by the server's name. */
const BILL_NAMES: Partial<Record<string, TextKey>> = {
  [ServerBillType.sale]: '_billing.saleBill',
  [ServerBillType.purchase]: '_billing.purchaseBill',
  [ServerBillType.saleDelivery]: '_table.deliverList',
};

const UnicodeDetailPage = observer(function UnicodeDetailPage({
  route: { params },
}: ScreenProps<'UnicodeDetail'>) {
  const store = useLocalStore<UnicodeDetailStore>();
  const bizParams = useGlobalData(BizParamsStore);
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  const { piece, bills, failure } = store;

  useEffect(() => {
    store.load(params);
  }, [store, params]);

  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('_scan.uniCode')} />
      <ScrollView contentContainerStyle={styles.column}>
        <View style={[styles.row, styles.piece]}>
          <ImageView docIDs={piece.goods?.fileid} style={styles.picture} />
          <View style={styles.texts}>
            {piece.goods && (
              <EText style={styles.name}>{joinTexts([piece.goods.code, piece.goods.name])}</EText>
            )}
            <InfoRow
              infos={[
                { title: bizParams.getColorName(), value: piece.colorName },
                { title: bizParams.getSizeName(), value: piece.sizeName },
                { title: t('_scan.uniCode'), value: params.unicode, width: 'full', numberOfLines: 2 },
              ]}
            />
          </View>
        </View>
        <EText style={styles.caption}>{t('_scan.bills')}</EText>
        {bills?.map((bill) => (
          <BillRow key={`${bill.billId} ${bill.isReturn}`} bill={bill} />
        ))}
        {bills?.length === 0 && <EmptyView desc={t('_scan.noBills')} />}
        {!bills && !failure && <LoadingRows />}
        {failure && (
          <EmptyView
            emptyViewType="FAILED"
            desc={failure}
            actionTitle={t('retry')}
            onActionHandler={() => store.load(params)}
          />
        )}
      </ScrollView>
    </View>
  );
});

export const UnicodeDetailScreen = withLocalStore(UnicodeDetailPage, UnicodeDetailStore);

function BillRow({ bill }: { bill: UniCodeBill }) {
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  const nameKey = BILL_NAMES[bill.billTypeId];
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <EText style={styles.name}>
          {joinTexts([nameKey ? t(nameKey) : bill.billTypeName, bill.billNo])}
        </EText>
        <EText style={styles.facts}>
          {[bill.prodate, bill.invName, bill.dwName].filter(Boolean).join('  ')}
        </EText>
      </View>
      {isReturnBill(bill) && <EText style={styles.returned}>{t('goodsReturn')}</EText>}
    </View>
  );
}

const getStyles = ({ colors, fonts, list, radius, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    column: pageColumn,
    row: {
      minHeight: list.listHeightLg,
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.hSpacingSm,
      padding: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    piece: { alignItems: 'flex-start' },
    picture: { width: 72, height: 72, borderRadius: radius.radiusXs },
    texts: { flex: 1, gap: 2 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    returned: { fontSize: fonts.sizeAssist, color: colors.greenColor },
    caption: { padding: space.hSpacingSm, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
