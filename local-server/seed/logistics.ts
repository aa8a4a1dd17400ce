import type { LogisCompany } from '@client/contract/logisCompanies';
import type { PackageRecord, PackageStatus } from '@client/contract/packageTracking';
import { defineTable } from '../core/AccountSet';
import type { Wording } from '../core/wording';

const companies: [waybillPrefix: string, name: Wording][] = [
  ['TD', ['通达快运', 'Tongda Freight']],
  ['JN', ['江南物流', 'Riverside Logistics']],
  ['HY', ['鸿雁速递', 'Swift Parcel']],
];

export interface LogisticsCompany extends Omit<LogisCompany, 'nameshort'> {
  name: string;
  /** The start of its waybill numbers, if that is known. */
  waybillPrefix?: string;
}

export const logisticsCompanies = defineTable<LogisticsCompany>('logisticsCompanies', (set) =>
  companies.map(([waybillPrefix, name], index) => ({
    id: String(701 + index),
    name: set.say(name),
    waybillPrefix,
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

export const packageRecords = defineTable<PackageRecord>('packageRecords', () => []);
