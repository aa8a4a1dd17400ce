/*
 * Shows the sticker's functions as a sortable list, with the types that can still be added beneath
 * it. The functions and the usable types both live in the shared sticker store. Removing waits for
 * the host before the store changes, whereas sorting changes the store first and puts the old
 * order back on failure.
 */
import { SortableGrid } from '@client/vek-component/gestures/SortableGrid';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { observer } from 'mobx-react-lite';
import { DragFuncItemCell } from '../cells/sort/DragFuncItemCell';
import { ListFooter } from '../cells/sort/ListFooter';
import { ListHeader } from '../cells/sort/ListHeader';
import { useTouchStickerConstant, useTouchStickerHandler } from '../contract/useTouchSticker';
import type { ActionType } from '../stores/ActionType';
import { useTouchStickerStore } from '../stores/TouchStickerStore';
import { useEditFunc } from '../useEditFunc';
import { useHostCall } from '../useHostCall';
import { usePageParams } from '../usePackageNavigation';
import { TouchStickerPage } from './TouchStickerPage';

/** Adds, removes and sorts the functions of a sticker. */
export const SortScreen = observer(function SortScreen() {
  const { code } = usePageParams('TouchStickerSort');
  const handler = useTouchStickerHandler();
  const { sort } = useTouchStickerConstant();
  const store = useTouchStickerStore();
  const { funcs, useableFuncs } = store;
  const editFunc = useEditFunc(code);
  const call = useHostCall();
  // The rows go to the store; true only marks the load as done.
  const { value, error, reload } = useLoaded(async () => {
    const { data } = await handler.loadUsableFuncs({ code });
    store.setUseableFuncs(data?.rows ?? []);
    return true;
  }, code);

  // Serves as the grid's cells, and also keeps types already on the sticker out of the footer's
  // list.
  const added = funcs.map(({ type }) => type);

  async function remove(type: ActionType) {
    const { ok } = await call(() => handler.removeFunc({ code, type }));
    // Filters the store's list as it is after the wait, not the one from this render, so a change
    // made meanwhile is kept.
    if (ok) store.setFuncs(store.funcs.filter((func) => func.type !== type));
  }

  // Receives the types in their new order and maps them back to functions: with functions A and B,
  // the types [B, A] give [B, A]. A type without a function adds nothing.
  async function reorder(types: string[]) {
    store.setFuncs(types.flatMap((type) => funcs.filter((func) => func.type === type)));
    const { ok } = await call(() => handler.sortTouchStickerFuncs({ code, types: types as ActionType[] }));
    // The funcs read at render time, before the move, are the order to return to.
    if (!ok) store.setFuncs(funcs);
  }

  return (
    <TouchStickerPage title={sort.title} status={{ loading: !value, error, onRetry: reload }}>
      <ListHeader />
      <SortableGrid
        cells={added}
        columns={1}
        gap={0}
        isFixed={() => false}
        onSorted={reorder}
        renderCell={(type) => (
          <DragFuncItemCell
            type={type as ActionType}
            isFirst={type === added[0]}
            isLast={type === added.at(-1)}
            onDelete={remove}
          />
        )}
      />
      <ListFooter
        items={useableFuncs.filter((type) => !added.includes(type))}
        onAdd={(type) => editFunc(type)}
      />
    </TouchStickerPage>
  );
});
