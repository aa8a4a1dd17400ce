import { bySubPath, type ServerResult, viaGet } from './operation';

export interface StyleSelection {
  customerId: number;
  styleIds: number[];
}

export interface StyleSelectionResult {
  valid: boolean;
  /** Shown to the user when the selection is not valid. */
  message: string;
  failures: unknown[];
}

/** `sandboxAllowed` is either in `data` or at the top level. */
export interface AreaControlAccess extends ServerResult<{ sandboxAllowed?: boolean }> {
  success?: boolean;
  sandboxAllowed?: boolean;
}

export const areaControlOps = {
  access: viaGet(bySubPath<object, AreaControlAccess>('area-control-rule/access')),
  validate: bySubPath<StyleSelection, StyleSelectionResult>('style-selection-validation/validate'),
  validators: viaGet(
    bySubPath<object, ServerResult<{ code: string }[]>>('style-selection-validation/validators'),
  ),
};
