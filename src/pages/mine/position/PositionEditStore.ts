import { getNetworkConfig } from '@client/base/config/networkConfig';
import { injectable } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import { permissionMap } from '@client/contract/permissions';
import type { PermissionNode } from '@client/contract/roles';
import type { Id } from '@client/contract/session';
import { PositionApi as PositionRightsApi } from '@client/vek-component/position-edit/PositionApi';
import {
  PositionEditStore as KitPositionEditStore,
  type SavedPart,
} from '@client/vek-component/position-edit/PositionEditStore';
import { findItem } from '@client/vek-component/position-edit/permissionTree';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';

const { color, size } = permissionMap.goodsProperty;
const colorPermIds = [color.id, color.edit.id, color.disable.id];
const sizePermIds = [size.id, size.edit.id, size.disable.id];

/** The kit's role editor, with the company's names for colour, size and price types. It keeps the session up to date. */
@injectable()
export class PositionEditStore extends KitPositionEditStore {
  static moduleName = 'position-edit';

  constructor(
    private readonly userStore: UserStore,
    api: PositionRightsApi,
    private readonly bizParamsStore: BizParamsStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    super(api);
  }

  open(id: Id): Promise<void> {
    this.setRole(id, String(this.userStore.user?.roleid ?? ''));
    return this.loadAll();
  }

  protected get menuProductId() {
    return getNetworkConfig().productCode;
  }

  protected nameOf({ id, name = '' }: PermissionNode) {
    const { bizParamsStore } = this;
    // Replaced through a function, because "$" has a meaning in a replacement string.
    if (colorPermIds.includes(String(id)))
      return name.replace(i18n.t('color'), () => bizParamsStore.getColorName());
    if (sizePermIds.includes(String(id)))
      return name.replace(i18n.t('size'), () => bizParamsStore.getSizeName());
    return name;
  }

  protected nameOfPriceType(digit: number) {
    const type = this.userStore.priceTypeList.find(({ sid }) => sameId(sid, digit));
    return type?.name || super.nameOfPriceType(digit);
  }

  /** Nobody but another holder of the right could give it back. A tree that does not list it can't take it. */
  protected checkGranted() {
    const { id } = permissionMap.basicMessage.staff.edit;
    // Another position of the user may grant the right, too.
    const isOnlyRole = this.isOwnRole && !this.curRoleId.includes(',');
    const isTaken = findItem(id, this.permissions)?.checked === false;
    if (isOnlyRole && isTaken && this.permissionSvc.hasPermission(id))
      throw new Error(i18n.t('_position.ownEditRight'));
  }

  protected onSaved(part: SavedPart, values: Record<string, string>) {
    if (part === 'permissions') {
      this.permissionSvc.loadPermissionIds().catch((error) => kwlog(`loadPermissionIds error: ${error}`));
      return;
    }
    // What is granted to another position must not become the user's own right.
    for (const [code, value] of this.isOwnRole ? Object.entries(values) : []) {
      if (part === 'columns') this.bizParamsStore.updateSensitiveField(code, value);
      else this.bizParamsStore.updateRoleParam(code, String(value));
    }
    const type = part === 'columns' ? 'sensitive' : 'roleparam';
    EventBus.emit(EventTypes.REMOTE_CONFIG_CHANGED, { type, codes: Object.keys(values) });
  }
}
