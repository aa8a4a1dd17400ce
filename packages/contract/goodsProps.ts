/*
 * Ties service codes to typed calls that list storage locations, designers and washing notes, and
 * that load and save one custom property with its options.
 */
import { assumed } from './assumed';
import type { DictRow } from './goodsBaseData';
import {
  byInterface,
  type ListParams,
  type ListResult,
  type NameFilter,
  type RecordResult,
  type SaveResult,
} from './operation';
import type { CustomProp, CustomPropOption } from './session';

/** A storage location of the mode in which goods are bound to locations by name. */
export interface ShippingSpace {
  id: string;
  sid: string;
  name: string;
  /** "1": disabled. */
  delflag: string;
}

/**
 * Optional at both levels, so a partly filled property with partly filled options type-checks,
 * both as a loaded record and as the body of a save.
 */
type CustomPropForm = Partial<CustomProp> & { children?: Partial<CustomPropOption>[] };

/**
 * Loading a custom property requires `pk`; saving accepts a body without it.
 */
export const goodsPropOps = {
  shippingSpaces: byInterface<ListParams<NameFilter>, ListResult<ShippingSpace>>(assumed('ql-15133')),
  designers: byInterface<ListParams<NameFilter>, ListResult<DictRow>>(assumed('ql-designer')),
  washingNotes: byInterface<ListParams<NameFilter>, ListResult<DictRow>>(assumed('ql-washingNote')),
  loadCustomProp: byInterface<{ pk: string }, RecordResult<CustomPropForm>>(assumed('qf-15131')),
  saveCustomProp: byInterface<{ jsonparam: CustomPropForm & { pk?: string } }, SaveResult>(
    assumed('cs-saveCustomProp'),
  ),
};
