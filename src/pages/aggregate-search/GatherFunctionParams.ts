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
  /** Goods and customers show the quantity that sales bills still owe. */
  showOwe?: boolean;
  onSelectCallBack?(selection: GatherSelection): void;
}
