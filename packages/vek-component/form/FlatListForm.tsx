import { type FlatRefreshListProps, RefreshListView } from '../refresh-list/RefreshListView';

/** A list whose rows are a form field's value. */
export function FlatListForm<Item>({
  value,
  onChange: _,
  ...list
}: Omit<FlatRefreshListProps<Item>, 'data'> & { value?: readonly Item[]; onChange?: unknown }) {
  return <RefreshListView<Item> {...list} data={value ?? []} />;
}
