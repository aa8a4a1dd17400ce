/*
 * Renders a button that moves goods on or off one position and tells its owner when this worked.
 * The flag saying where the goods are now picks the label, the request and which of the two goods
 * props is used.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { send } from '@client/base/request/send';
import { goodsPositionOps, ShellFlag } from '@client/contract/goodsPositions';
import { permissionMap } from '@client/contract/permissions';
import { observer } from 'mobx-react-lite';
import { Button } from '@/components/button/Button';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import type { SkuInfo } from './shelfItems';

export { ShellFlag } from '@client/contract/goodsPositions';

interface ShellActionButtonProps {
  /** Where the goods are now: the button does the opposite. */
  type?: ShellFlag;
  /**
   * Chooses the `second` kind of button instead of the plain `word` kind; the action is the same.
   */
  showBorder?: boolean;
  /** The rows to take off the position. */
  pks?: readonly string[];
  /** The goods to put on it. */
  apiParams: { skuInfos?: readonly SkuInfo[] };
  locationId: number;
  onSuccess(): void;
}

/** Puts goods on a position, or takes them off. Hidden from users who may not set locations. */
export const ShellActionButton = observer(function ShellActionButton(props: ShellActionButtonProps) {
  const { type, showBorder, pks = [], apiParams, locationId, onSuccess } = props;
  const { t } = useTranslation();
  const { user } = useGlobalData(UserStore);
  const permissionSvc = useGlobalData(PermissionSvc);
  // Stands after the hooks, since React needs the same hooks in the same order on every render,
  // also when the button is hidden.
  if (!permissionSvc.hasPermission(permissionMap.warehouse.searchGoods.setLocation.id)) return null;

  // A missing `type` counts as not on the position, so the button then puts goods on.
  const isUp = type === ShellFlag.up;
  const position = { invId: user?.invid ?? '', locationId };
  // With `type` up and `pks` 7 and 8, this sends `takeDown` for those two rows and ignores
  // `apiParams`. Otherwise it sends `putUp` with the `skuInfos`, or with an empty list if there
  // are none.
  async function change() {
    const { ok } = await runWithLoading(
      () =>
        isUp
          ? send(goodsPositionOps.takeDown, { jsonParam: { ...position, pks: [...pks] } })
          : send(goodsPositionOps.putUp, {
              jsonParam: { ...position, skuInfos: [...(apiParams.skuInfos ?? [])] },
            }),
      { success: t('warehouseChangesSaved') },
    );
    // After a failed change the owner is not called, so its list stays as it was.
    if (ok) onSuccess();
  }
  return (
    <Button
      kind={showBorder ? 'second' : 'word'}
      text={t(isUp ? '_warehouse.takeOff' : '_warehouse.putAway')}
      onPress={change}
    />
  );
});
