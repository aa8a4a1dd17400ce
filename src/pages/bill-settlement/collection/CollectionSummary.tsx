/*
 * Draws the part of a collection's detail page that stands above its settled bills: the customer,
 * the payment with its note and pictures, and the heading for the list that follows. It only reads
 * from the store and passes a press on the customer to its parent. Until the store has loaded the
 * record it draws nothing, and it renders again once data is set.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate, punctuatePairs } from '@client/base/i18n/punctuate';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, View } from 'react-native';
import { idsOf } from '@/billing/lines/billLine';
import { ImageView } from '@/components/image-view/ImageView';
import { useTheme } from '@/theme/useTheme';
import type { CollectionRecordDetailStore } from './CollectionRecordDetailStore';
import { customerText } from './customerText';
import { RecordSection } from './RecordSection';
import { useRecordStyles } from './useRecordStyles';

interface CollectionSummaryProps {
  store: CollectionRecordDetailStore;
  onCustomerPress(id: string): void;
}

/** The customer, what was received and how, and what is still open. */
export const CollectionSummary = observer(function CollectionSummary(props: CollectionSummaryProps) {
  const { store, onCustomerPress } = props;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useRecordStyles();
  const { data, balanceData, payDes, bizParmsStore } = store;
  // Stands below the hooks, since React needs the same hooks to run in each render, with or
  // without data.
  if (!data) return null;

  // The customer's present balance, fetched apart from the record; data.balance below is the
  // record's own figure.
  const customer = customerText({ name: data.show_dwid, balance: balanceData.balance }, bizParmsStore, [
    punctuate`（`,
    punctuate`）`,
  ]);
  // The sign picks the label and the colour, and the amount is shown without it: -30 reads as a
  // debt of 30, and 0 counts as a balance. The figure is left out when the record has no balance.
  const balance = numberOf(data.balance);
  // Split from the same payFileId that ImageView receives below, so a picture's index refers to
  // its place in that text.
  const pictures = idsOf(data.payFileId);
  // As a constant, dwid keeps its checked type inside the press handler.
  const { dwid, payRemark } = data;

  // The offset sum is shown with its sign turned, so -20 appears as 20. Subtracting from 0 also
  // keeps a zero from becoming -0, which a plain minus sign would produce. An empty payDes adds no
  // brackets after the received amount.
  return (
    <View>
      {isIdSet(dwid) ? (
        <Pressable role="button" style={[styles.card, styles.row]} onPress={() => onCustomerPress(dwid)}>
          <EText style={styles.name}>{customer}</EText>
          <IconFont name="open" size={16} color={colors.secondaryInfoColor} />
        </Pressable>
      ) : null}
      <RecordSection title={t('_billing._detail.payInfo')} />
      <View style={styles.card}>
        {store.isDisabled && <EText style={styles.danger}>{t('voided')}</EText>}
        <EText style={styles.value}>
          {punctuate`${t('received')}：${store.money(store.reciveMoney)}${payDes && `  (${punctuatePairs(payDes.trim())})`}`}
        </EText>
        <View style={styles.row}>
          <EText style={[styles.value, styles.grow]}>
            {punctuate`${t('offsetSum')}：${store.money(0 - numberOf(data.finpayVerifysum))}`}
          </EText>
          {data.balance !== undefined && (
            <EText style={[styles.figure, balance < 0 ? styles.owing : styles.left]}>
              {punctuate`${t(balance < 0 ? 'debt' : 'balance')}：${bizParmsStore.moneyText(Math.abs(balance))}`}
            </EText>
          )}
        </View>
        {payRemark ? <EText style={styles.fact}>{punctuate`${t('note')}：${payRemark}`}</EText> : null}
        {pictures.length > 0 && (
          <>
            <EText style={styles.fact}>{t('payFile')}</EText>
            <View style={styles.pictures}>
              {pictures.map((id, index) => (
                <ImageView key={id} docIDs={data.payFileId} index={index} style={styles.picture} />
              ))}
            </View>
          </>
        )}
      </View>
      <RecordSection title={t('offsetDetails')} />
    </View>
  );
});
