/*
 * Builds partly filled form items from a bill's fields, for the forms to complete. Missing partner
 * fields become empty strings, so a new bill can pass an empty object.
 */
import { i18n } from '@client/base/i18n/i18n';
import { ChooseItemType, type FormItem, FormItemType, sameValue } from '@/components/form-edit/formItem';
import { typed } from '@/components/form-edit/RecordFormStore';

// Form items that several kinds of bills without goods have.

const { t } = i18n;

/** The customer or the provider of the bill. */
export const partnerItem = (
  bill: { dwid?: string; show_dwid?: string },
  chooseType: ChooseItemType.customer | ChooseItemType.provider,
): Partial<FormItem> => {
  const title = t(chooseType === ChooseItemType.customer ? 'customer' : 'provider');
  // The value is the partner's name to show, and paramValue is the id. MoneyBillFormStore looks
  // the item up as dwid to tell one new bill from the next, so the key must stay.
  return {
    ...typed(title),
    key: 'dwid',
    type: FormItemType.choose,
    chooseType,
    placeholder: t('selectOne', { name: title }),
    isRequired: true,
    value: bill.show_dwid ?? '',
    paramValue: bill.dwid ?? '',
  };
};

export const dateItem = ({ prodate }: { prodate?: string }): Partial<FormItem> => ({
  ...typed(t('date')),
  key: 'prodate',
  type: FormItemType.date,
  isRequired: true,
  ...sameValue(prodate),
});

export const remarkItem = (key: string, remark: string | undefined): Partial<FormItem> => ({
  ...typed(t('remark')),
  key,
  maxLength: 100,
  ...sameValue(remark),
});
