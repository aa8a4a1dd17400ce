import { palettes } from '@client/base/theme/palettes';
import { PickingBillFlag } from '@client/contract/warehouse';
import { Tag } from '@client/vek-component/controls/Tag';
import type { StyleProp, ViewStyle } from 'react-native';

const { orangeColor, blueColor, greenColor } = palettes.default;

const colors: Partial<Record<number, string>> = {
  [PickingBillFlag.Cancelled]: orangeColor,
  [PickingBillFlag.Delivered]: orangeColor,
  [PickingBillFlag.Prepared]: blueColor,
  [PickingBillFlag.Picking]: blueColor,
  [PickingBillFlag.Picked]: greenColor,
};

interface PickingBillStatusTagProps {
  flag?: PickingBillFlag;
  flagName?: string;
  style?: StyleProp<ViewStyle>;
}

/** The state of a picking bill. */
export const PickingBillStatusTag = ({ flag, flagName, style }: PickingBillStatusTagProps) => (
  <Tag title={flagName} color={flag === undefined ? undefined : colors[flag]} style={style} />
);
