/*
 * Builds the small text under a style's name from one `GoodsHeaderItem`: a struck-out original
 * price first, then the other notes, joined by ' · ' and cut after two lines.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { GoodsHeaderItem } from './MatDetailGoodsHeader';

const MOST_LINES = 2;

/** The small text of a style's row: its struck-out list price, units, open quantity, locations and remarks. */
export function StyleNotes({ item }: { item: GoodsHeaderItem }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // The original price is struck out only if it is above the current one: 120 against 90 shows, 90
  // against 90 does not. `styleItem` leaves both prices out when amounts are hidden, so nothing is
  // struck out then.
  const isReduced =
    String(item.specialPriceFlag) === '1' &&
    item.priceDesc &&
    numberOf(item.originalPrice) > numberOf(item.priceDesc);
  // The filter drops empty texts and an open quantity of 0, so no separator stands beside an empty
  // place.
  const notes = [
    item.show_conversionUnit,
    numberOf(item.totalRestNum) &&
      t('labelValue', { label: t('_statistics.unDeliver'), value: item.totalRestNum }),
    item.locationNames,
    item.remark,
  ].filter(Boolean);
  if (!isReduced && !notes.length) return null;
  return (
    <EText numberOfLines={MOST_LINES} style={styles.notes}>
      {isReduced && <EText style={styles.listPrice}>{item.originalPrice}</EText>}
      {isReduced && notes.length > 0 && ' · '}
      {notes.join(' · ')}
    </EText>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    notes: { maxWidth: '100%', fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    listPrice: { fontSize: fonts.sizeSm, color: colors.depthBtnBgcColor, textDecorationLine: 'line-through' },
  });
