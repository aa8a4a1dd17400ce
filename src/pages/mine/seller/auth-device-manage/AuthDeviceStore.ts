import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import type { DeviceVerifyData } from '@client/contract/userData';
import { makeObservable, observable, runInAction } from 'mobx';
import { SellerApi } from '@/core/api/SellerApi';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';

/** What a scanned code holds. Anyone can make one, so its fields may be of any type. */
type ScannedDevice = Partial<Record<keyof DeviceVerifyData, unknown>>;

const textOf = (field: unknown) =>
  typeof field === 'string' || typeof field === 'number' ? String(field) : '';

/** A device's request to be allowed. */
@injectable()
export class AuthDeviceStore {
  /** Set once a code has passed the checks. */
  @observable.ref request?: DeviceVerifyData;
  /** Why the code was refused. */
  @observable fault = '';

  constructor(
    private readonly api: SellerApi,
    private readonly userStore: UserStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    makeObservable(this);
  }

  get mayAllow(): boolean {
    return this.permissionSvc.hasPermission(permissionMap.basicMessage.staff.edit.id);
  }

  /** Checks a code. The person's name comes from the server, because a code could pair any name with the id. */
  async open(scanned: ScannedDevice): Promise<void> {
    const device = {
      deviceIdentity: textOf(scanned.deviceIdentity),
      deviceName: textOf(scanned.deviceName),
      staffId: textOf(scanned.staffId),
      epid: textOf(scanned.epid),
    };
    const fault = this.faultOf(device);
    const staff = fault ? undefined : await this.api.getSellerMessage({ pk: device.staffId, action: 'edit' });
    runInAction(() => {
      this.fault = fault;
      this.request = staff && { ...device, staffName: staff.name };
    });
  }

  async allow(): Promise<void> {
    if (!this.mayAllow || !this.request) throw new Error(this.fault || i18n.t('noOperationPermission'));
    const { staffName: _, ...device } = this.request;
    await this.api.enableDeviceLogin(device);
  }

  private faultOf({ deviceIdentity, staffId, epid }: Omit<DeviceVerifyData, 'staffName'>): string {
    if (!deviceIdentity || !staffId || !epid) return i18n.t('_org.incompleteDeviceCode');
    return epid === String(this.userStore.user?.epid) ? '' : i18n.t('_org.foreignDeviceCode');
  }
}
