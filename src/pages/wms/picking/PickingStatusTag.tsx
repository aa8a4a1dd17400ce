import { palettes } from '@client/base/theme/palettes';
import { PickingWaveFlag } from '@client/contract/warehouse';
import { Tag } from '@client/vek-component/controls/Tag';
import type { StyleProp, ViewStyle } from 'react-native';

const { orangeColor, blueColor, greenColor } = palettes.default;

const colors: Partial<Record<PickingWaveFlag, string>> = {
  [PickingWaveFlag.Cancelled]: orangeColor,
  [PickingWaveFlag.Pending]: orangeColor,
  [PickingWaveFlag.Picking]: blueColor,
  [PickingWaveFlag.Completed]: greenColor,
};

interface PickingStatusTagProps {
  flag?: PickingWaveFlag;
  flagName?: string;
  style?: StyleProp<ViewStyle>;
}

/** The state of a picking task. */
export const PickingStatusTag = ({ flag, flagName, style }: PickingStatusTagProps) => (
  <Tag title={flagName} color={flag === undefined ? undefined : colors[flag]} style={style} />
);
