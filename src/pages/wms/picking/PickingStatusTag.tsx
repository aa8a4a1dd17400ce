import { palettes } from '@client/base/theme/palettes';
import { PickingBillFlag, PickingWaveFlag } from '@client/contract/warehouse';
import { Tag } from '@client/vek-component/controls/Tag';
import type { StyleProp, ViewStyle } from 'react-native';

const { orangeColor, blueColor, greenColor } = palettes.default;

interface StatusTagProps<Flag> {
  flag?: Flag;
  flagName?: string;
  style?: StyleProp<ViewStyle>;
}

/** A state that `colors` lacks leaves the tag its default colour. */
const statusTag =
  <Flag extends PickingWaveFlag | PickingBillFlag>(colors: Partial<Record<Flag, string>>) =>
  ({ flag, flagName, style }: StatusTagProps<Flag>) => (
    <Tag title={flagName} color={flag === undefined ? undefined : colors[flag]} style={style} />
  );

/** The state of a picking task. */
export const PickingStatusTag = statusTag<PickingWaveFlag>({
  [PickingWaveFlag.Cancelled]: orangeColor,
  [PickingWaveFlag.Pending]: orangeColor,
  [PickingWaveFlag.Picking]: blueColor,
  [PickingWaveFlag.Completed]: greenColor,
});

/** The state of a picking bill. */
export const PickingBillStatusTag = statusTag<PickingBillFlag>({
  [PickingBillFlag.Cancelled]: orangeColor,
  [PickingBillFlag.Delivered]: orangeColor,
  [PickingBillFlag.Prepared]: blueColor,
  [PickingBillFlag.Picking]: blueColor,
  [PickingBillFlag.Picked]: greenColor,
});
