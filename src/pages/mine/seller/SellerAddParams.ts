export interface SavedStaff {
  id: string;
  name: string;
  mobile: string;
  depid: string;
}

export interface SellerAddParams {
  /** The staff member to edit; absent for a new one. */
  id?: string;
  /** The initial name of a new staff member. */
  name?: string;
  /** The initial shop of a new staff member. By default the user's own. */
  depid?: string;
  /** If given, the form stays open after a save and the caller closes it. */
  completeHandler?: (staff: SavedStaff) => void;
}
