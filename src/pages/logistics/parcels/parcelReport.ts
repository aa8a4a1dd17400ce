/*
 * Holds the filters, fields, search and sort order that the parcel lists spread into their own
 * report settings. A list can replace a part, or extend the fields by spreading them first.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { SearchPushType } from '@/components/list-filter/filterRow';
import { billShopRow, customerRow, last30DaysRow, pickerRow } from '@/components/list-filter/rowMakers';
import { type FieldValue, optionalText, quantity, text } from '@/components/report/reportFields';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** What both lists of parcels have in common. */
export const parcelReport = {
  filtersIn: 'jsonParam',
  search: 'search',
  placeholder: '_logistics.searchParcel',
  // A function, so that the rows and their translated label are made when the filters are asked
  // for and not when the module is imported.
  filters: () => [
    last30DaysRow(),
    pickerRow('packFlag', SearchPushType.SearchPushTypePackStatus, i18n.t('parcelStatus')),
    customerRow('dwid'),
    billShopRow('shopid'),
  ],
  fields: {
    billno: text('parcelBillNo'),
    prodate: text('date'),
    dwname: text('customer'),
    shopname: text('shop'),
    phone: {
      ...optionalText('addressPhoneNumber'),
      // The parameters are resolved at each call for the same reason: at import time the user's
      // rights may not be known yet.
      show: (phone: FieldValue) => container.resolve(BizParamsStore).customerPhone(phone),
      isOffered: () => container.resolve(BizParamsStore).seesCustomerPhones(),
    },
    num: quantity('num'),
    logis_billno: optionalText('waybillNo'),
    packFlagName: text('parcelStatus', '-'),
    packTime: optionalText('_logistics.statusOf'),
  },
  sort: ['billno', 'dwname', 'packTime'],
  sums: [],
} as const;
