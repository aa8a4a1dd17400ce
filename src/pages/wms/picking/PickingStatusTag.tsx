import { i18n } from '@client/base/i18n/i18n';
import { palettes } from '@client/base/theme/palettes';
import { PickingBillFlag, PickingWaveFlag } from '@client/contract/warehouse';
import { Tag } from '@client/vek-component/controls/Tag';
import type { StyleProp, ViewStyle } from 'react-native';

const { orangeColor, blueColor, greenColor } = palettes.default;

type Look = [
  color: string,
  titleKey?:
    | '_picking.cancelled'
    | 'toPickStatus'
    | '_picking.inProgress'
    | 'pickingCompleted'
    | 'deliveredStatus',
];

interface StatusTagProps<Flag> {
  flag?: Flag;
  /** The server's name of the state, in the language of the account. */
  flagName?: string;
  style?: StyleProp<ViewStyle>;
}

/** A state that `looks` lacks keeps the tag's default colour and the server's name. */
const statusTag =
  <Flag extends PickingWaveFlag | PickingBillFlag>(looks: Partial<Record<Flag, Look>>) =>
  ({ flag, flagName, style }: StatusTagProps<Flag>) => {
    const [color, titleKey] = (flag !== undefined && looks[flag]) || [];
    return <Tag title={titleKey ? i18n.t(titleKey) : flagName} color={color} style={style} />;
  };

/** The state of a picking task. */
export const PickingStatusTag = statusTag<PickingWaveFlag>({
  [PickingWaveFlag.Cancelled]: [orangeColor, '_picking.cancelled'],
  [PickingWaveFlag.Pending]: [orangeColor, 'toPickStatus'],
  [PickingWaveFlag.Picking]: [blueColor, '_picking.inProgress'],
  [PickingWaveFlag.Completed]: [greenColor, 'pickingCompleted'],
});

/** The state of a picking bill. */
export const PickingBillStatusTag = statusTag<PickingBillFlag>({
  [PickingBillFlag.Cancelled]: [orangeColor, '_picking.cancelled'],
  [PickingBillFlag.Delivered]: [orangeColor, 'deliveredStatus'],
  [PickingBillFlag.Prepared]: [blueColor, 'toPickStatus'],
  [PickingBillFlag.Picking]: [blueColor, '_picking.inProgress'],
  [PickingBillFlag.Picked]: [greenColor],
});
