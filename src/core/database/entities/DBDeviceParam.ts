import { key, tableOf, text } from './table';

/** This device's parameters as stored on the server. */
export class DBDeviceParam extends tableOf('db_device_param', {
  name: key,
  val: text,
  optime: text,
}) {}
