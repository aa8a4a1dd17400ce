/*
 * Splits free address text into region names, detail and phone. Mobile numbers are taken out
 * first, then one pattern cuts up the rest.
 */
import type { RegionNames } from './normalizeRegion';

export interface ParsedAddress extends RegionNames {
  detail: string;
  phone: string;
}

const PHONES = /1[3-9]\d{9}/g;

const PROVINCE = '[^省]+省|.+自治区|[^澳门]+澳门|[^香港]+香港|[^市]+市';
const CITY = '[^自治州]+自治州|[^特别行政区]+特别行政区|[^市]+市|.*?地区|.*?行政单位|.+盟|市辖区|[^县]+县';
const AREA = '[^县]+县|[^市]+市|[^镇]+镇|[^区]+区|[^乡]+乡|.+场|.+旗|.+海域|.+岛';
const ADDRESS = new RegExp(`(${PROVINCE})?(${CITY})(${AREA})?([\\s\\S]*)`);

/** Splits an address by the endings of region names. Nothing without a city. */
export function parseAddr(text: string): ParsedAddress | undefined {
  // The first number is kept, but all are removed from the text.
  const [phone = ''] = text.match(PHONES) ?? [];
  // With "北京市朝阳区建国路88号", 北京市 first fits the province, but no city follows. The optional province
  // is given up and 北京市 becomes the city.
  const match = ADDRESS.exec(text.replace(PHONES, '').trim());
  if (!match) return undefined;
  const [, province = '', city = '', area = '', detail = ''] = match;
  return { province, city, area, detail, phone };
}
