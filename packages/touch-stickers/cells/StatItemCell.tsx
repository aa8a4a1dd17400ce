/*
 * Shows a figure as a tile of the given width: the title, the total as it came, and the change
 * since yesterday with a sign and a colour.
 */
import { numberOf } from '@client/base/math/numberOf';
import { EText } from '@client/vek-component/text/EText';
import { memo } from 'react';
import { View } from 'react-native';
import type { StatItem } from '../contract/records';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';

/** A figure with its change since yesterday. */
export const StatItemCell = memo(function StatItemCell({ item, width }: { item: StatItem; width: number }) {
  const styles = useTouchStickerThemedStyle().stat;
  const { stat } = useTouchStickerConstant();
  // The field may be text, a number or absent, so it is converted before the comparison. A change
  // of 5 reads "+5" in the rise style; -3 reads "-3" in the fall style, where Math.abs prevents a
  // double minus.
  const change = numberOf(item.yesterdayCnt);
  return (
    <View style={[styles.tile, { width }]}>
      <EText numberOfLines={1} style={styles.tileTitle}>
        {item.title}
      </EText>
      <EText numberOfLines={1} style={styles.total}>
        {item.totalCnt}
      </EText>
      <EText numberOfLines={2} style={styles.change}>
        {`${stat.sinceYesterday} `}
        {/* Intended: an unchanged figure reads "-0". */}
        <EText style={change > 0 ? styles.rise : styles.fall}>
          {change > 0 ? `+${change}` : `-${Math.abs(change)}`}
        </EText>
      </EText>
    </View>
  );
});
