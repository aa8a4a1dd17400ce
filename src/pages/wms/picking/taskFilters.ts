/*
 * Builds the filter fields for the list of picking tasks. Small local makers produce the fields
 * that resemble each other, and the returned array sets the order in which they appear. Options
 * take their ids from the contract's constants, so the chosen values match what those constants
 * mean elsewhere.
 */
import { i18n } from '@client/base/i18n/i18n';
import { PickingWaveFlag, SendFlag } from '@client/contract/warehouse';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import type { Entity } from '@client/vek-component/form/fieldValues';
import type { Targets } from '@client/vek-wms-modules/target-selector/TagSelectStore';

/**
 * Joins the names of chosen entries for display: entries named A and B give "A,B". Without a value
 * the result is undefined.
 */
const namesOf = (value: unknown) => (value as Entity[] | undefined)?.map(({ name }) => name).join(',');

/** The filters of the picking tasks. */
export function taskFilters({ hasStyle }: { hasStyle: boolean }): FilterConfig[] {
  const { t } = i18n;
  // Built apart because it is added at the end under a condition.
  const style: FilterConfig = {
    name: 'styleId',
    type: 'style',
    label: t('styleNo'),
    placeholder: t('styleFieldHint'),
  };
  // For fields whose choice is made by a custom picker. Such a field has to say itself how its
  // value is shown, and `namesOf` expects an array of entries.
  const picker = (name: string, label: string, placeholder: string): FilterConfig => ({
    name,
    label,
    placeholder,
    type: 'custom',
    showValue: namesOf,
  });
  // The placeholder is made from the label, so one text serves every kind of entity. `more` is
  // spread last and can therefore override any default, or add something like `isMulti`.
  const entity = (
    name: string,
    type: 'shop' | 'brand' | 'provider',
    label: string,
    more: Partial<FilterConfig> = {},
  ): FilterConfig => ({
    name,
    type,
    label,
    placeholder: t('selectOne', { name: label }),
    ...more,
  });
  // The style filter comes last and is left out entirely when `hasStyle` is false.
  return [
    {
      ...picker('target', t('recipient'), t('selectRecipient')),
      // A recipient choice wraps its entries in an object, so the array lies one level deeper than
      // in the other pickers. This replaces the `showValue` that `picker` has set.
      showValue: (value) => namesOf((value as Targets | undefined)?.value),
    },
    {
      name: 'flags',
      type: 'select',
      label: t('pickingTaskStatus'),
      placeholder: t('selectPickingStatus'),
      options: [
        { id: PickingWaveFlag.Pending, name: t('toPickStatus') },
        { id: PickingWaveFlag.Picking, name: t('_picking.inProgress') },
        { id: PickingWaveFlag.Completed, name: t('pickingCompleted') },
        { id: PickingWaveFlag.Cancelled, name: t('_picking.cancelled') },
      ],
    },
    picker('labelId', t('colorTag'), t('selectLabel')),
    picker('billType', t('billType'), t('selectBillType')),
    entity('shopIds', 'shop', t('pickingShop'), { isMulti: true }),
    {
      name: 'sendFlag',
      type: 'select',
      label: t('deliveryStatus'),
      placeholder: t('selectDeliveryStatus'),
      options: [
        { id: SendFlag.Unshipped, name: t('toDeliverStatus') },
        { id: SendFlag.Partial, name: t('orderPartlyDelivered') },
        { id: SendFlag.Fully, name: t('fullyDelivered') },
      ],
    },
    {
      name: 'printFlag',
      type: 'select',
      label: t('printedFilter'),
      placeholder: t('selectPrefix'),
      options: [
        { id: 1, name: t('yesOption') },
        { id: 0, name: t('noOption') },
      ],
    },
    entity('brandIds', 'brand', t('brand')),
    entity('styleDwIds', 'provider', t('provider')),
    ...(hasStyle ? [style] : []),
  ];
}
