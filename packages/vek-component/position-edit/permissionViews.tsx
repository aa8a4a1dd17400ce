/*
 * Connects three permission trees of the store to the same column picker. A press on a name opens
 * that node, which decides what the next column lists, and a press on a check box changes the
 * grant. The views hold no state: they read the columns from the store and hand each press back to
 * it.
 */
import { observer } from 'mobx-react-lite';
import { PermissionColumns } from './PermissionColumns';
import type { PositionEditStore } from './PositionEditStore';

interface TreeViewProps {
  store: PositionEditStore;
  width?: number;
}

export const MenuPermissionView = observer(function MenuPermissionView({ store, width }: TreeViewProps) {
  // The first three columns are passed even when they are empty; the fourth is added only when it
  // has nodes.
  const { permissions, permissions1, permissions2, permissions3 } = store;
  return (
    <PermissionColumns
      width={width}
      columns={[permissions, permissions1, permissions2, ...(permissions3.length > 0 ? [permissions3] : [])]}
      onClickName={(item, level) => store.selectedOneItem(item, level)}
      onCkeckedAll={(item, level) => {
        // Checking a menu node also opens it, after its grant has been handled. The other two
        // trees leave the open node alone on a check.
        store.handleChildren(item, level);
        store.selectedOneItem(item, level);
      }}
    />
  );
});

export const NotificationPermissionView = observer(function NotificationPermissionView({
  store,
  width,
}: TreeViewProps) {
  return (
    <PermissionColumns
      width={width}
      columns={[store.notifySections, store.notifyGroup1?.children, undefined]}
      onClickName={(item) => store.setCurrentForNotifyItem(item, store.notifySections)}
      onCkeckedAll={(item) => store.checkedNotifyItem(item, !item.checked)}
    />
  );
});

export const CloudBillPermissionView = observer(function CloudBillPermissionView({
  store,
  width,
}: TreeViewProps) {
  const top = store.cloudBillSections;
  // The empty array stands in while no top node is open, because this list is also the one handed
  // back to the store when a name is pressed. A node of level 0 belongs to `top`, one of level 1
  // to this list.
  const second = store.cloudBillGroup1?.children ?? [];
  return (
    <PermissionColumns
      width={width}
      columns={[top, second, store.cloudBillGroup2?.children]}
      onClickName={(item, level) => store.setCurrentCloudBillItem(item, level === 0 ? top : second)}
      onCkeckedAll={(item) => store.checkedCloudBillItem(item, !item.checked)}
    />
  );
});
