import { i18n } from '@client/base/i18n/i18n';
import { PickingWaveFlag, SendFlag } from '@client/contract/warehouse';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import type { Entity } from '@client/vek-component/form/fieldValues';
import type { Targets } from '@client/vek-wms-modules/target-selector/TagSelectStore';

const namesOf = (value: unknown) => (value as Entity[] | undefined)?.map(({ name }) => name).join(',');

/** The filters of the picking tasks. */
export function taskFilters({ hasStyle }: { hasStyle: boolean }): FilterConfig[] {
  const { t } = i18n;
  const style: FilterConfig = {
    name: 'styleId',
    type: 'style',
    label: t('p0IK4g'),
    placeholder: t('V7RHUw'),
  };
  const picker = (name: string, label: string, placeholder: string): FilterConfig => ({
    name,
    label,
    placeholder,
    type: 'custom',
    showValue: namesOf,
  });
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
  return [
    {
      ...picker('target', t('daTZ3A'), t('b19lrQ')),
      showValue: (value) => namesOf((value as Targets | undefined)?.value),
    },
    {
      name: 'flags',
      type: 'select',
      label: t('krKUrg'),
      placeholder: t('mNZfqw'),
      options: [
        { id: PickingWaveFlag.Pending, name: t('x40uJQ') },
        { id: PickingWaveFlag.Picking, name: t('_picking.inProgress') },
        { id: PickingWaveFlag.Completed, name: t('ACBqEQ') },
        { id: PickingWaveFlag.Cancelled, name: t('_picking.cancelled') },
      ],
    },
    picker('labelId', t('KxYmyA'), t('3pai/Q')),
    picker('billType', t('6zf4lQ'), t('DNHpTA')),
    entity('shopIds', 'shop', t('5euAAg'), { isMulti: true }),
    {
      name: 'sendFlag',
      type: 'select',
      label: t('++sqvA'),
      placeholder: t('OdU+eQ'),
      options: [
        { id: SendFlag.Unshipped, name: t('n9tO7A') },
        { id: SendFlag.Partial, name: t('/WmSow') },
        { id: SendFlag.Fully, name: t('PbP46Q') },
      ],
    },
    {
      name: 'printFlag',
      type: 'select',
      label: t('DgDQww'),
      placeholder: t('C7bVDA'),
      options: [
        { id: 1, name: t('KqCRXg') },
        { id: 0, name: t('I1HQWQ') },
      ],
    },
    entity('brandIds', 'brand', t('brand')),
    entity('styleDwIds', 'provider', t('provider')),
    ...(hasStyle ? [style] : []),
  ];
}
