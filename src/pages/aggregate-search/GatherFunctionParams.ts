export interface GatherSelection {
  type: 'goods' | 'customer';
  /** The picked styles, or the one picked customer. */
  items: { id: string; name: string }[];
}

export interface GatherFunctionParams {
  /** Hits are picked instead of opened. */
  isSelectSearch?: boolean;
  /** Several goods may be picked. */
  isMultiple?: boolean;
  /** The user may switch between picking one and several. */
  showMultiple?: boolean;
  /** Set by callers that work on owed goods. The local database has no owed quantities, so it has no effect. */
  showOwe?: boolean;
  onSelectCallBack?(selection: GatherSelection): void;
}
