/*
 * Draws the head of a group in the list of owed goods, choosing between two forms by whether the
 * head carries a style. A style gets its picture and a few facts; a bill gets its customer, sums,
 * lock state, address and note. Notes are read from the store and written back to it on each
 * change, while a press on the lock text is left to the caller.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { Tag } from '@client/vek-component/controls/Tag';
import { PartnerHead } from '@client/vek-component/line-choice/PartnerHead';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { NoteField } from './NoteField';
import { OwedAddress } from './OwedAddress';
import type { OwedHead } from './owedGroups';
import { pictureOf } from './pictureOf';
import type { SaleDeliverNewBillStore } from './SaleDeliverNewBillStore';

interface OwedHeadProps {
  store: SaleDeliverNewBillStore;
  head: OwedHead;
  onLockPress(): void;
}

/** The head of a bill with its customer, address and note, or that of a style. */
export const OwedHeadView = observer(function OwedHeadView({ store, head, onLockPress }: OwedHeadProps) {
  const { bill, style } = head;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // This return comes after all the hooks above, which have to run in the same order on every
  // render, whichever form is drawn.
  if (style) {
    // A special value that converts to a number other than 0 hides the facts. With 0, "0" or no
    // value at all, the owed and stock quantities are shown, followed by the location if there is
    // one.
    const facts = Number(style.special)
      ? []
      : [
          t('labelValue', { label: t('_list._tag.owe'), value: style.owingNum }),
          t('labelValue', { label: t('stock'), value: style.invNum }),
          ...(style.locationName ? [style.locationName] : []),
        ];
    return <StyleHead picture={pictureOf(style)} code={style.code} name={style.name} facts={facts} />;
  }

  // True whoever holds the lock, the current user included, so the text offers to unlock in both
  // cases.
  const isLocked = store.isLocked(bill);
  // Cuts the year and the seconds off: "2024-03-05 14:30:00" becomes "03-05 14:30". Outside this
  // mode, or without a creation time, the next line falls back to the month and day of proDate,
  // such as "03-05".
  const createdAt = store.userStore.isProProductMode && bill.createoptime?.slice(5, 16);
  const day = createdAt || bill.proDate?.slice(5, 10);
  return (
    <View style={styles.bill}>
      <PartnerHead name={bill.dwName} openNum={bill.owingNum} />
      <View style={styles.line}>
        <EText style={styles.facts}>
          {joinTexts([bill.billNo && `#${bill.billNo}`, day, bill.shopName], ' · ')}
        </EText>
        {Number(bill.printFlag) === 1 && <Tag size="small" color={colors.blueColor} title={t('hasPrint')} />}
        <Pressable role="button" hitSlop={12} onPress={onLockPress}>
          <EText style={[styles.lock, isLocked && styles.locked]}>
            {isLocked ? t('_deliver.unlock') : t('_deliver.lock')}
          </EText>
        </Pressable>
      </View>
      {isLocked && (
        <EText style={styles.locked}>{t('_deliver.lockedBy', { name: bill.lockInvDisName })}</EText>
      )}
      {Boolean(bill.addr) && <OwedAddress addr={bill.addr} />}
      <NoteField value={store.remarkOf(bill)} onChangeText={(text) => store.setRemark(bill, text)} />
    </View>
  );
});

/**
 * The locked style is used alone for the holder's name, and after the lock style for the press
 * text, where its colour wins.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    bill: { gap: 4 },
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    facts: { flex: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    lock: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    locked: { fontSize: fonts.sizeAssist, color: colors.dangerColor },
  });
