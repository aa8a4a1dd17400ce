import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { palettes } from '@client/base/theme/palettes';
import { TInventoryFlag, TOnShellBillFlag } from '@client/contract/locations';

const { orangeColor, blueColor, greenColor, redColor } = palettes.default;

interface FlagLook {
  name: TextKey;
  color?: string;
}

export const ON_SHELL_FLAG_CONFIG: Record<TOnShellBillFlag, FlagLook> = {
  [TOnShellBillFlag.Cancelled]: { name: '_location.cancelled' },
  [TOnShellBillFlag.Prepared]: { name: '_location.prepared', color: orangeColor },
  [TOnShellBillFlag.Processing]: { name: 'processing', color: blueColor },
  [TOnShellBillFlag.Finished]: { name: 'done', color: greenColor },
  [TOnShellBillFlag.Auditing]: { name: 'inApproval', color: orangeColor },
  [TOnShellBillFlag.Rejected]: { name: '_location.rejected', color: redColor },
  [TOnShellBillFlag.Revoked]: { name: '_location.revoked' },
};

export const INVENTORY_FLAG_CONFIG: Record<TInventoryFlag, FlagLook> = {
  [TInventoryFlag.NotSet]: { name: 'inApproval', color: orangeColor },
  [TInventoryFlag.Pass]: { name: 'auditDone', color: greenColor },
  [TInventoryFlag.Reject]: { name: '_location.rejected', color: redColor },
  [TInventoryFlag.Cancel]: { name: '_location.cancelled' },
};
