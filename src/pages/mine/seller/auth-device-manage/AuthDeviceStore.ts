import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import type { DeviceVerifyData } from '@client/contract/userData';
import { makeObservable, observable, runInAction } from 'mobx';
import { SellerApi } from '@/core/api/SellerApi';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';

/** Anyone can make a code: it must not choose the operation, its session or the person's name. */
const RESERVED = ['interfaceid', 'apikey', 'sessionid', 'urlparams', 'staffname'];

/** The fields of a scanned code that are sent back to the service, which has defined them. */
const plainFields = (scanned: object): DeviceVerifyData =>
  Object.fromEntries(
    Object.entries(scanned).flatMap(([name, value]) => {
      const isPlain = ['string', 'number', 'boolean'].includes(typeof value) && value !== '';
      return isPlain && !RESERVED.includes(name.toLowerCase()) ? [[name, String(value)]] : [];
    }),
  );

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
  async open(scanned: object): Promise<void> {
    const device = plainFields(scanned);
    const fault = this.faultOf(device);
    const pk = fault ? undefined : device.staffId;
    const staff = pk ? await this.api.getSellerMessage({ pk, action: 'edit' }) : undefined;
    runInAction(() => {
      this.fault = fault;
      this.request = fault ? undefined : { ...device, staffName: staff?.name };
    });
  }

  async allow(): Promise<void> {
    if (!this.mayAllow || !this.request) throw new Error(this.fault || i18n.t('noOperationPermission'));
    const { staffName: _, ...device } = this.request;
    await this.api.enableDeviceLogin(device);
  }

  private faultOf(device: DeviceVerifyData): string {
    if (!Object.keys(device).length) return i18n.t('_org.incompleteDeviceCode');
    const isForeign = device.epid && device.epid !== String(this.userStore.epid);
    return isForeign ? i18n.t('_org.foreignDeviceCode') : '';
  }
}
