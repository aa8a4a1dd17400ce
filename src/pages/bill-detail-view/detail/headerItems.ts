/*
 * Turns a saved bill into the labelled values of its header. A table tells for each key which
 * title to show, how to read the value and whether it takes the full width. headerItems looks up
 * the requested keys in their given order and drops those whose value is empty.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { fieldText } from '@/billing/billRecord';
import type { HeaderKey } from '@/billing/kinds/KindDetail';
import { partnerOf, remarkOf, type SavedBill } from '@/billing/SavedBill';
import { BizParamsStore } from '@/core/params/BizParamsStore';

interface HeaderField {
  title: TextKey;
  /**
   * Returning undefined or '' leaves the item out, so a reader needs no placeholder for missing
   * data.
   */
  read(bill: SavedBill): string | undefined;
  width?: 'full';
}

const field = (title: TextKey, name: string): HeaderField => ({
  title,
  read: (bill) => fieldText(bill, name),
});

const partner = (title: TextKey): HeaderField => ({
  title,
  read: (bill) => partnerOf(bill)?.name,
  width: 'full',
});

const fields: Record<HeaderKey, HeaderField> = {
  dwid: partner('customer'),
  purdwid: {
    ...partner('provider'),
    // Overrides the reader that partner() supplies, so it must stay after the spread. The
    // provider's name is left out unless the setting allows it, and the setting is looked up at
    // each read, so a change applies the next time the items are built.
    read: (bill) =>
      container.resolve(BizParamsStore).isSensitiveProvide() ? partnerOf(bill)?.name : undefined,
  },
  billno: { title: 'billNo', read: (bill) => bill.orderno || bill.billno },
  prodate: { title: 'date', read: ({ prodate }) => prodate && dateUtil.formatDateCommon(prodate) },
  optime: { title: 'date', read: ({ optime }) => optime && dateUtil.formatDateCommon(optime) },
  shopid: { title: 'shop', read: (bill) => bill.show_shopid || bill.show_invid },
  outShop: {
    title: '_billing.transOutShop',
    // Prefers the shop_name field, and falls back to the bill's shop when that is empty.
    read: (bill) => fieldText(bill, 'shop_name') || bill.show_shopid,
  },
  invidref: field('receivingShop', 'show_invidref'),
  deliver: field('clerk', 'show_deliver'),
  sellerid: field('clerk', 'show_sellerid'),
  respopid: field('clerk', 'show_respopid'),
  logis_billno: {
    title: 'saleWaybillNo',
    // The number can arrive under either of two field names; the first that isn't empty is used.
    read: (bill) => bill.logis_billno || bill.logisBillno,
    width: 'full',
  },
  addr: { ...field('addr', 'addr'), width: 'full' },
  remark: { title: 'remark', read: remarkOf, width: 'full' },
  fileid: { ...field('_detail.attachments', 'fileid'), width: 'full' },
};

export interface HeaderItem {
  key: HeaderKey;
  title: string;
  value: string;
  width: 'full' | 'half';
}

/** The items of these keys that have a value. */
export const headerItems = (bill: SavedBill, keys: readonly HeaderKey[]): HeaderItem[] =>
  keys.flatMap((key) => {
    // Titles are translated on each call, so the items follow the current language.
    const { title, read, width } = fields[key];
    const value = read(bill);
    // Items without a width of their own take half.
    return value ? { key, title: i18n.t(title), value, width: width ?? 'half' } : [];
  });
