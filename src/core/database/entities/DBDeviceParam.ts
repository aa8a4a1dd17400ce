import { key, tableOf, text } from './table';

/** Parameters of this device as the server keeps them. */
export class DBDeviceParam extends tableOf('db_device_param', {
  name: key,
  val: text,
  optime: text,
}) {}
