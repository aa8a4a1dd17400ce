import {
  byApiKey,
  byInterface,
  type FormLoad,
  type FormSave,
  type ListParams,
  type ListResult,
  type NameFilter,
  type RecordResult,
  type SaveResult,
  type ServerResult,
} from './operation';

export interface StaffRecord {
  id: string;
  pk: string;
  code: string;
  name: string;
  mobile: string;
  /** The staff member's shop. */
  depid: string;
  /** Assumed field. */
  show_depid?: string;
  /** Post ids joined by ",". */
  roleids: string;
  /** Assumed field. */
  show_roleids?: string;
  /** `AppMode` values joined by ",". */
  loginMode: string;
  qrContent: string;
  qrTopic: string;
  qrFileid: string;
  /** A display address; never sent. */
  fileidUrl?: string;
  optime: string;
  delflag: string;
}

export interface LoginDevice {
  id: string;
  staffId: string;
  staffName: string;
  deviceIdentity: string;
  deviceName: string;
  optime: string;
  /** "0": may log in, "1": may not. */
  flag: string;
}

/** The fields of a refused device's `DeviceVerifyData`. */
interface Device {
  deviceIdentity?: string;
  deviceName?: string;
  staffId?: string;
  epid?: string;
}

export const staffOps = {
  list: byInterface<ListParams<NameFilter & { shopid: string; invid: string }>, ListResult<StaffRecord>>(
    'ql-1110',
  ),
  load: byInterface<FormLoad, RecordResult<StaffRecord>>('qf-1110-2'),
  save: byInterface<FormSave<Partial<StaffRecord>>, SaveResult>('sf-1110-2'),
  disable: byInterface<{ pk: string }>('cs-1110-2'),
  enable: byInterface<{ pk: string }>('cs-1110-3'),
  addAuthorised: byApiKey<{ jsonParam: Partial<StaffRecord> & { epid: string } }, SaveResult>(
    'qv-wbz-addStaff',
  ),

  devices: byInterface<
    { pageNo: number; pageSize: number; flag: number; staffDeviceLike?: string },
    ServerResult<{ rows: LoginDevice[] }>
  >('cs-queryDeviceLoginList'),
  validateDevice: byInterface<Device, ServerResult<{ val: boolean }>>('cs-validDeviceLogin'),
  allowDevice: byInterface<Device>('cs-enableOrNewDeviceLogin'),
  refuseDevice: byInterface<{ pk: string; flag: 1 }>('cs-updateDeviceLoginFlag'),
  /** `val` true once the device may log in. */
  checkDevice: byInterface<Device, ServerResult<{ val: boolean }>>('cs-checkDeviceLogin'),
};
