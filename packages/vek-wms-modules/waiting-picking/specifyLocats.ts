import { isIdSet } from '@client/base/util/isIdSet';
import type { Id, SystemParam } from '@client/contract/session';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { getShopParams } from '../WmsApi';

export const PARAM_PICKING_PRIORITY_MODE = 'wms_picking_priority_mode';

/** Never offered for picking. */
const HIDDEN_LOCAT_ID = -5;

type ParamRows = readonly Partial<Pick<SystemParam, 'name' | 'val'>>[];

const modeOf = (rows: ParamRows | undefined) =>
  String(rows?.find(({ name }) => name === PARAM_PICKING_PRIORITY_MODE)?.val ?? '');

/** Whether the user may name the locations to pick from. */
export const parseSpecifyLocatOn = (rows: ParamRows | undefined): boolean =>
  ['1', '2'].includes(modeOf(rows));

/** As `parseSpecifyLocatOn`; the list then shows what can be picked from them. */
export const parseSpecifyLocatPageOn = (rows: ParamRows | undefined): boolean => modeOf(rows) === '3';

export interface SpecifyLocatPriority {
  specifyLocatOn: boolean;
  specifyLocatPageOn: boolean;
  loading: boolean;
}

/** Whether locations can be chosen in a warehouse. Off while that is unknown. */
export function useSpecifyLocatPriority(invId: Id | undefined): SpecifyLocatPriority {
  const load = async (): Promise<ParamRows> => {
    if (!isIdSet(invId)) return [];
    const { dataList } = await getShopParams({ codes: PARAM_PICKING_PRIORITY_MODE, shopId: String(invId) });
    return dataList ?? [];
  };
  const { value, error } = useLoaded(load, String(invId));
  const specifyLocatPageOn = parseSpecifyLocatPageOn(value);
  return {
    specifyLocatOn: specifyLocatPageOn || parseSpecifyLocatOn(value),
    specifyLocatPageOn,
    loading: isIdSet(invId) && !value && !error,
  };
}

export const buildFindLocatsJsonParam = (invId: Id, orderByOrderId?: boolean) => ({
  invId,
  delFlag: 0 as const,
  ...(orderByOrderId === true && { orderByOrderId: 1 as const }),
});

export interface SpecifyLocatItem {
  locatId: number;
  locatName: string;
}

export const toSpecifyLocatItems = (rows: readonly { id: Id; name?: string }[]): SpecifyLocatItem[] =>
  rows
    .filter(({ id }) => Number(id) !== HIDDEN_LOCAT_ID)
    .map(({ id, name }) => ({ locatId: Number(id), locatName: name || String(id) }));

export const pruneDisabledSelected = (selected: readonly number[], offered: readonly number[]): number[] =>
  selected.filter((id) => offered.includes(id));

export const toggleLocat = (selected: readonly number[], id: number): number[] =>
  selected.includes(id) ? selected.filter((one) => one !== id) : [...selected, id];

/** The place of a location in the selection, from 1; 0 if it is not chosen. */
export const getOrderIndex = (selected: readonly number[], id: number): number => selected.indexOf(id) + 1;

/** The locations to send; undefined for none. */
export const buildSpecifiedLocatIds = (isOn: boolean, selected: readonly number[]): number[] | undefined =>
  isOn && selected.length ? [...selected] : undefined;
