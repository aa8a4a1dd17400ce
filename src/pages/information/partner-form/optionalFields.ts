import type { TextKey } from '@client/base/i18n/packs/TextKey';

/** A field that the user's field view may hide. */
export interface OptionalField {
  /** The field of the record. */
  key: string;
  text: TextKey;
  /** Its key in the field view. */
  showKey: string;
}

const field = (key: string, text: TextKey, showKey = key): OptionalField => ({ key, text, showKey });

export const companyFields: readonly OptionalField[] = [
  field('dwxxextendCountry', '_customer.country'),
  field('dwxxextendCompanyTFN', '_customer.enterpriseTaxNum'),
  field('dwxxextendVATNumber', '_customer.VATNumber'),
  field('dwxxextendCompanyName', '_customer.enterpriseName'),
  field('dwxxextendTelephone', '_customer.Landline'),
  field('dwxxextendPECCode', '_customer.PECCode'),
  field('dwxxextendEmail', '_customer.customerEmail'),
  // Stored views spell this key without the "o".
  field('dwxxextendPostcode', '_customer.postCode', 'dwxxextendPstcode'),
  field('dwxxextendCity', '_customer.city'),
];

export const providerOptionalFields: readonly OptionalField[] = [
  field('openingPayable', '_customer.openingPayable'),
  ...companyFields,
];

/** Custom properties are optional too; their keys are "customizeProps." plus their code. */
export const customerOptionalFields: readonly OptionalField[] = [
  field('nickName', '_partner.nickName'),
  field('buyerPhone', '_partner.buyerPhone'),
  field('vipcode', '_partner.customerCode'),
  field('birthday', '_partner.birthday'),
  field('special', 'specialCustomer'),
  field('idCardFiled', '_partner.idCard'),
  ...companyFields,
];
