/*
 * Gathers the role editor's requests in one injectable object, so that the store calls plain
 * functions and doesn't name contract operations.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { roleOps } from '@client/contract/roles';
import { userDataOps } from '@client/contract/userData';

/** The operations on roles, which the UI calls positions. */
@singleton()
export class PositionApi {
  fecthPositionList = sender(userDataOps.posts);

  /**
   * Serves the menu, notification and cloud-bill trees alike; `productId` picks the tree.
   */
  readonly fecthPositionPermissions = sender(roleOps.tree);
  /**
   * `targetids` is the whole granted list, so an id left out is revoked.
   */
  readonly savePositionPermissions = sender(roleOps.saveTree);
  readonly getRoleColumnConfigByRoleId = sender(roleOps.columns);
  readonly saveRoleColumnConfigByRoleId = sender(roleOps.saveColumns);
  readonly fetchRoleParams = sender(roleOps.params);
  readonly saveRoleParams = sender(roleOps.saveParams);
  readonly buildDataRightFuncTree = sender(roleOps.dataRightFunctions);
  readonly buildDataRightTree = sender(roleOps.dataRightTree);
  readonly saveDataRightBatch = sender(roleOps.saveDataRights);
}
