import type { Id } from '@client/contract/session';

export interface LocationFormParams {
  /** "view" shows the saved bill `id`. */
  viewType?: 'create' | 'view';
  id?: Id;
  /** Called after a save, for the list that opened the form. */
  refresh?(): void;
}

export interface OnShellFormParams extends LocationFormParams {
  /** The location that the goods go to. */
  locationId?: Id;
  locatName?: string;
}
