import type { PickedColorOrSize } from '@/components/entity-picker/PickerParams';
import type { FormValue } from '@/components/form-edit/formItem';

export interface ColorSizeEditParams {
  /** 0 for colours, 1 for sizes. */
  editType: 0 | 1;
  /** The `sid`s that start selected, joined by ",". */
  ids?: FormValue;
  /** Opens the page for picking. It is not called for an empty choice. */
  callback?(chosen: PickedColorOrSize[]): void;
  /** Overrides the mode: true for maintenance, false for picking. */
  isEdit?: boolean;
  /** With either of these, a tap picks one item and goes back. */
  isSingle?: boolean;
  isSingleChoose?: boolean;
  /** Has no effect: the tiles follow the width that the page gets. */
  needSeprateIpad?: boolean;
  /** Receives the property's new name after a rename. */
  propNameHandler?(name: string): void;
}
