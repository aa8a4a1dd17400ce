/*
 * Turns the flag of a picking bill into a small coloured tag, by way of a fixed table of colours
 * and title keys.
 */
import { i18n } from '@client/base/i18n/i18n';
import { palettes } from '@client/base/theme/palettes';
import { PickingBillFlag } from '@client/contract/warehouse';
import { Tag } from '@client/vek-component/controls/Tag';

const { greenColor, orangeColor, dangerColor } = palettes.default;

/**
 * Titles are kept as keys and translated on rendering, not once when the module loads.
 */
const LOOKS = new Map<
  PickingBillFlag,
  { color: string; titleKey: 'deliveredStatus' | 'billToPick' | 'toDeliverStatus' | 'deliveryVoided' }
>([
  [PickingBillFlag.Delivered, { color: greenColor, titleKey: 'deliveredStatus' }],
  [PickingBillFlag.Prepared, { color: orangeColor, titleKey: 'billToPick' }],
  [PickingBillFlag.Picked, { color: orangeColor, titleKey: 'toDeliverStatus' }],
  [PickingBillFlag.Cancelled, { color: dangerColor, titleKey: 'deliveryVoided' }],
]);

/** The state of a picking bill. */
export function PickingStatusTag({ flag }: { flag: PickingBillFlag }) {
  // A flag without an entry in the table shows no tag at all.
  const look = LOOKS.get(flag);
  return look ? <Tag size="small" title={i18n.t(look.titleKey)} color={look.color} /> : null;
}
