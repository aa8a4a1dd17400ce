import type { LogisCompany } from '@client/contract/logisCompanies';
import type { PackageStatus } from '@client/contract/packageTracking';
import { defineTable } from '../core/AccountSet';
import type { Wording } from '../core/wording';

/** The company whose waybills have labels of several sizes. */
const WITH_LABEL_SIZES = '90';

const companies: [id: string, waybillPrefix: string, name: Wording, customerType?: 0 | 1][] = [
  ['701', 'TD', ['通达快运', 'Tongda Freight'], 0],
  ['702', 'JN', ['江南物流', 'Riverside Logistics']],
  ['703', 'HY', ['鸿雁速递', 'Swift Parcel'], 1],
  [WITH_LABEL_SIZES, 'XC', ['迅驰速运', 'Arrow Express'], 0],
];

export interface LogisticsCompany extends Omit<LogisCompany, 'nameshort'> {
  name: string;
  /** The start of its waybill numbers, if that is known. */
  waybillPrefix?: string;
  /** Unset for a company that takes no orders through the service. 1: the shop has a contract of its own with it. */
  customerType?: 0 | 1;
}

export const logisticsCompanies = defineTable<LogisticsCompany>('logisticsCompanies', (set) =>
  companies.map(([id, waybillPrefix, name, customerType]) => ({
    id,
    name: set.say(name),
    waybillPrefix,
    customerType,
    delflag: '0',
  })),
);

const statuses: Wording[] = [
  ['待打包', 'To pack'],
  ['已打包', 'Packed'],
  ['已送出', 'Sent'],
  ['已签收', 'Received'],
];

export const packageStatuses = defineTable<PackageStatus>('packageStatuses', (set) =>
  statuses.map((name, index) => ({
    id: String(index + 1),
    sid: String(index + 1),
    name: set.say(name),
    delflag: '0',
  })),
);
