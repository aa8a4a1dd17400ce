/*
 * Draws the head above a group of lent lines. When a style is given, its picture, code, name and
 * quantities are shown. Otherwise the customer appears with what is still out, followed by the
 * number, time and shop of the lending and its due date, if it has one.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { useTranslation } from '@client/base/i18n/localization';
import { PartnerHead } from '@client/vek-component/line-choice/PartnerHead';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { LentHead } from './SampleClothingReturnBillStore';

/** The head of a lending with its customer and the day on which it is due, or that of a style. */
export function LentHeadView({ bill, style }: LentHead) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const figures = ({ totalNum, restNum }: Pick<LentHead['bill'], 'totalNum' | 'restNum'>) => [
    t('labelValue', { label: t('lentQuantity'), value: totalNum }),
    t('labelValue', { label: t('samplesStillOut'), value: restNum }),
  ];
  // Both hooks stand above this early return, because React needs the same hooks in each render.
  if (style) {
    const picture = { docIDs: style.styleFileId, urls: [style.styleFileUrl] };
    return (
      <StyleHead picture={picture} code={style.styleCode} name={style.styleName} facts={figures(style)} />
    );
  }
  const { billNo, createoptime, proDate, shopName, rentalScheduledDate: due } = bill;
  // Cuts the century and the seconds, so a time written as YYYY-MM-DD HH:mm:ss comes out as
  // YY-MM-DD HH:mm. The day of the bill steps in when the creation time is missing or empty, and
  // the filter below drops the part if both are.
  const lentOn = createoptime?.slice(2, 16) || (proDate && dateUtil.formatDateTimeToM_D(proDate));
  return (
    <View style={styles.bill}>
      <PartnerHead name={bill.dwName} openNum={bill.restNum} />
      <EText style={styles.facts}>
        {[billNo && `#${billNo}`, lentOn, shopName].filter(Boolean).join(' · ')}
      </EText>
      {due && (
        <EText style={[styles.facts, due < dateUtil.currentDate() && styles.overdue]}>
          {t('labelValue', { label: t('expectedReturnDate'), value: due })}
        </EText>
      )}
    </View>
  );
}

/**
 * `overdue` sets only a colour. It follows `facts` in the style array, so its colour wins there.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    bill: { gap: 4 },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    overdue: { color: colors.dangerColor },
  });
