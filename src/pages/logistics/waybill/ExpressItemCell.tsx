/*
 * Draws one bill of a parcel as a card that can be swiped to delete it. The card keeps no state:
 * it shows the item it is given and reports the deletion to its owner by id.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import type { ExpressItem } from '@client/contract/logistics';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { SwipeCell } from '@client/vek-component/list/SwipeCell';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface ExpressItemCellProps {
  item: ExpressItem;
  /**
   * Gets the `id` of the item, not the `billNo` shown on the card. The owner has to take the item
   * out of its list, since the cell neither hides itself nor asks for confirmation.
   */
  onDelete(id: string): void;
}

/** A bill that a parcel is sent for. */
export function ExpressItemCell({ item, onDelete }: ExpressItemCellProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Each label is also the React key of its text, so the labels must differ. The remark is kept
  // out of this list because it needs a full line and is left out when empty.
  const facts = [
    [t('expressNum'), item.num],
    [t('expressShop'), item.shopName],
    [t('salesperson'), item.deliverName],
    [t('expressDate'), item.prodate],
  ];
  return (
    <SwipeCell rightItems={[{ text: t('delete'), type: 'delete', onPress: () => onDelete(item.id) }]}>
      <View style={styles.card}>
        <View style={styles.head}>
          <EText style={styles.name}>#{item.billNo}</EText>
          <EText style={styles.customer}>{item.customerName || ''}</EText>
        </View>
        <DividerLineH />
        <View style={styles.facts}>
          {facts.map(([label, value]) => (
            <EText key={label} style={styles.fact}>{punctuate`${label}：${value}`}</EText>
          ))}
          {item.remark ? (
            <EText
              style={[styles.fact, styles.wide]}
            >{punctuate`${t('expressRemark')}：${item.remark}`}</EText>
          ) : null}
        </View>
      </View>
    </SwipeCell>
  );
}

/**
 * Facts take half the width each and wrap, so the four of them fill two lines of two. `wide` comes
 * after `fact` in the style array and overrides its 50% with 100%, which gives the remark a line
 * of its own.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: { padding: space.hSpacingSm, gap: 8, backgroundColor: colors.primaryBackgroundColor },
    head: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    customer: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', rowGap: 4 },
    fact: { width: '50%', fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    wide: { width: '100%' },
  });
