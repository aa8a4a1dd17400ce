/*
 * Requests a sticker's usage figures and lays them out as equal tiles. The column count and tile
 * width are worked out from the window on each render, so the grid adapts when the window changes
 * size.
 */
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EText } from '@client/vek-component/text/EText';
import { View } from 'react-native';
import { StatItemCell } from '../cells/StatItemCell';
import {
  useTouchStickerConstant,
  useTouchStickerHandler,
  useTouchStickerThemedStyle,
} from '../contract/useTouchSticker';
import { usePageParams } from '../usePackageNavigation';
import { TouchStickerPage } from './TouchStickerPage';

const GAP = 12;
/**
 * Caps the width used for the tiles, so a wide window does not stretch them.
 */
const PAGE_WIDTH = 720;
const LEAST_TILE = 150;

/** How often a sticker's functions were used. */
export function StatScreen() {
  const { code } = usePageParams('TouchStickerStat');
  const handler = useTouchStickerHandler();
  const { stat } = useTouchStickerConstant();
  const styles = useTouchStickerThemedStyle().stat;
  const { value, error, reload } = useLoaded(() => handler.post({ code, request: 'statistics' }), code);
  // Each tile brings one gap with it; the gap taken off here is the extra one that remains.
  const room = Math.min(useWindowDimensions().width, PAGE_WIDTH) - GAP;
  // A width of 390 leaves 378, and 378 / 162 gives 2 columns of 189 - 12 = 177. At 720 or more,
  // 708 / 162 gives 4 columns of 165. The minimum of 2 wins on narrow windows: 320 gives tiles of
  // 142, below LEAST_TILE.
  const columns = Math.max(2, Math.floor(room / (LEAST_TILE + GAP)));
  const width = Math.floor(room / columns) - GAP;
  return (
    <TouchStickerPage title={stat.title} status={{ loading: !value, error, onRetry: reload }}>
      <EText style={styles.heading}>{stat.title}</EText>
      <EText style={styles.hint}>{stat.hint}</EText>
      <View style={styles.tiles}>
        {value?.data?.rows?.map((item) => (
          <StatItemCell key={item.title} item={item} width={width} />
        ))}
      </View>
    </TouchStickerPage>
  );
}
