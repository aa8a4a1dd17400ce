import { singleton } from '@client/base/container/storeContainer';
import type { PermissionData } from '@client/contract/session';
import { makeObservable, observable } from 'mobx';
import { notWritten } from '@/core/notWritten';

/** What the logged-in user may do. */
@singleton()
export class PermissionSvc {
  @observable.ref permissionIds: string[] = [];

  constructor() {
    makeObservable(this);
  }

  async loadPermissionIds(_cached = false): Promise<void> {
    notWritten('loadPermissionIds');
  }

  onGetPermissionData(_data: PermissionData): void {
    notWritten('onGetPermissionData');
  }

  hasPermission(_id: string): boolean {
    return notWritten('hasPermission');
  }
}
